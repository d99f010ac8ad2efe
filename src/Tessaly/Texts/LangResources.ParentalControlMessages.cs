namespace Tessaly.Texts;

public static partial class LangResources
{
    /// <summary>The parental lock and its mails.</summary>
    public static class ParentalControlMessages
    {
        public static readonly string ParentalControl = Get("ParentaControl_PARENTAL_CONTROL");
        public static readonly string ResetPasswordEmailSubject = Get("ParentaControl_EMAIL_SUBJECT");
        public static readonly string ResetPasswordEmailBody = Get("ParentaControl_EMAIL_BODY");
        public static readonly string ForgotYourPassword = Get("ParentaControl_FORGOT_YOUR_PASSWORD");
        public static readonly string WrongPasswordMsg = Get("ParentaControl_WRONG_PASSWORD");
        public static readonly string SendPasswordMsg = Get("ParentaControl_SEND_PASSWORD");
        public static readonly string SetPasswordMsg = Get("ParentaControl_SET_PASSWORD_MSG");
        public static readonly string EnterEmailMsg = Get("ParentaControl_ENTER_EMAIL_MSG");
        public static readonly string EnterPasswordMsg = Get("ParentaControl_ENTER_PASSWORD_MSG");
        public static readonly string EnterNewPasswordMsg = Get("ParentaControl_ENTER_NEW_PASSWORD_MSG");
        public static readonly string EnterNewEmailMsg = Get("ParentaControl_ENTER_NEW_EMAIL_MSG");
        public static readonly string ChangeEmailMsg = Get("ParentaControl_CHANGE_EMAIL");
        public static readonly string ChangePasswordMsg = Get("ParentaControl_CHANGE_PASSWORD");
        public static readonly string TooShortPasswordMsg = Get("ParentaControl_PASSWORD_TOO_SHORT");
        public static readonly string IncorrectEmailMsg = Get("ParentaControl_INCORRECT_EMAIL");
        public static readonly string SendConfirmCodeMsg = Get("ParentaControl_SEND_CONFIRM_CODE");
        public static readonly string CheckEmailAndSendCodeMsg = Get("ParentaControl_CHECK_EMAIL_AND_SEND");
        public static readonly string EnterConfirmCodeMsg = Get("ParentalControl_ENTER_CONFIRM_CODE");
        public static readonly string WrongConfirmCodeMsg = Get("ParentalControl_WRONG_CONFIRM_CODE");
        public static readonly string ConfirmEmailSubject = Get("ParentalControl_CONFIRM_YOUR_EMAIL");
        public static readonly string ConfirmationCodeMsg = Get("ParentalControl_CONFIRAMTION_CODE");
        public static readonly string EmptyEmailFiledMsg = Get("ParentalControl_EMPTY_EMAIL");
        public static readonly string ConfirmPasswordMsg = Get("ParentalControl_CONFIRM_PASSWORD");
        public static readonly string ConfirmPasswordErrorMsg = Get("ParentalControl_CONFIRM_PASSWORD_ERROR");

        // Fills the whole group at the first read of any text, not earlier.
        static ParentalControlMessages()
        {
        }
    }
}
