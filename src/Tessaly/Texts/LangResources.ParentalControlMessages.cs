/*
 * Supplies the texts of the parental lock: captions, prompts, errors and the subjects and body of
 * its mails. No password or code is checked here; each property only looks up its key in the sheet
 * that is current at the moment of the read. Subject and body of a mail are separate reads, so a
 * change of language between them would mix two languages.
 */
namespace Tessaly.Texts;

public static partial class LangResources
{
    /// <summary>The parental lock and its mails.</summary>
    public static class ParentalControlMessages
    {
        /// <summary>
        /// The keys from here to CheckEmailAndSendCodeMsg begin with ParentaControl_, those after
        /// it with ParentalControl_. To the lookup these are two different prefixes, so a key
        /// renamed here has to be renamed in the sheets of all languages too.
        /// </summary>
        public static string ParentalControl => Get("ParentaControl_PARENTAL_CONTROL");
        public static string ResetPasswordEmailSubject => Get("ParentaControl_EMAIL_SUBJECT");
        /// <summary>
        /// A \n written in the sheet is a real line break by now. Get fills no numbered places, so
        /// if the text has some, they are still open for the caller.
        /// </summary>
        public static string ResetPasswordEmailBody => Get("ParentaControl_EMAIL_BODY");
        public static string ForgotYourPassword => Get("ParentaControl_FORGOT_YOUR_PASSWORD");
        public static string WrongPasswordMsg => Get("ParentaControl_WRONG_PASSWORD");
        public static string SendPasswordMsg => Get("ParentaControl_SEND_PASSWORD");
        public static string SetPasswordMsg => Get("ParentaControl_SET_PASSWORD_MSG");
        public static string EnterEmailMsg => Get("ParentaControl_ENTER_EMAIL_MSG");
        public static string EnterPasswordMsg => Get("ParentaControl_ENTER_PASSWORD_MSG");
        public static string EnterNewPasswordMsg => Get("ParentaControl_ENTER_NEW_PASSWORD_MSG");
        public static string EnterNewEmailMsg => Get("ParentaControl_ENTER_NEW_EMAIL_MSG");
        public static string ChangeEmailMsg => Get("ParentaControl_CHANGE_EMAIL");
        public static string ChangePasswordMsg => Get("ParentaControl_CHANGE_PASSWORD");
        public static string TooShortPasswordMsg => Get("ParentaControl_PASSWORD_TOO_SHORT");
        public static string IncorrectEmailMsg => Get("ParentaControl_INCORRECT_EMAIL");
        public static string SendConfirmCodeMsg => Get("ParentaControl_SEND_CONFIRM_CODE");
        public static string CheckEmailAndSendCodeMsg => Get("ParentaControl_CHECK_EMAIL_AND_SEND");
        public static string EnterConfirmCodeMsg => Get("ParentalControl_ENTER_CONFIRM_CODE");
        public static string WrongConfirmCodeMsg => Get("ParentalControl_WRONG_CONFIRM_CODE");
        public static string ConfirmEmailSubject => Get("ParentalControl_CONFIRM_YOUR_EMAIL");
        /// <summary>
        /// The text is found only if the sheets spell the key CONFIRAMTION_CODE as well.
        /// </summary>
        public static string ConfirmationCodeMsg => Get("ParentalControl_CONFIRAMTION_CODE");
        public static string EmptyEmailFiledMsg => Get("ParentalControl_EMPTY_EMAIL");
        public static string ConfirmPasswordMsg => Get("ParentalControl_CONFIRM_PASSWORD");
        public static string ConfirmPasswordErrorMsg => Get("ParentalControl_CONFIRM_PASSWORD_ERROR");
    }
}
