import { Images } from '#/customer/images';
import { StringParser } from '#/shared/form/string-parser';
import { confirm } from '#/ui/panels/confirm';
import { t } from '#/ui/texts';

/** Asks a guest with a new account to verify the phone number. `verify` sends the code. */
export const askToVerifyPhone = (phone: string, verify: () => Promise<unknown>) =>
  confirm({
    title: t('need_to_verify_your_phone'),
    picture: Images.otp,
    description: (
      <>
        {t('account_created_successfully_verify_your_phone')}{' '}
        <b className="text-ink font-medium whitespace-nowrap">{StringParser.obfuscateMiddle(phone)}</b>
        <br />
        {t('you_can_skip_now_but_later')}
      </>
    ),
    yes: t('verify_now'),
    no: t('not_now'),
    run: verify,
  });
