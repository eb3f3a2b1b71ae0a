/*
 * Shows the customer's referral code with ways to copy and share it, and explains the earning in
 * three steps. Opening the screen requests the user info; `Loaded` shows the placeholder until it
 * is there and then passes the code to `Code`. That component builds the message and the sign-up
 * link, and hands them to the device's share function or to the clipboard.
 */
import { Copy, Share2 } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';

import { configuration } from '#/customer/api/configuration';
import { UserController } from '#/customer/feature/profile/user-controller';
import { Images } from '#/customer/images';
import { pages } from '#/customer/pages';
import { network } from '#/platform/network';
import { canShare, copyText, shareOutside } from '#/platform/share';
import { Loaded } from '#/shared/api/loaded';
import { Button } from '#/ui/button';
import { showMessage } from '#/ui/messages';
import { find } from '#/ui/registry';
import { Screen } from '#/ui/screen';
import { Skeleton } from '#/ui/status/skeleton';
import { digits, t } from '#/ui/texts';

export default observer(function ReferAndEarnScreen() {
  const users = find(UserController);
  // Requests the user on each opening, even if one is loaded already. `void` discards the promise,
  // since an effect may return only a clean-up function.
  useEffect(() => void users.getUserInfo(), [users]);
  // The last step depends on the wallet; an unset status counts as no wallet here. `as const`
  // keeps the exact keys, which `t` needs for its type check.
  const steps = [
    'invite_your_friends',
    'they_register_with_special_offer',
    configuration().walletStatus ? 'you_made_your_earning' : 'you_earn_too',
  ] as const;
  // A user without a code gets neither box nor button, but the explanation below still appears.
  return (
    <Screen title={t('refer_and_earn')} width={480}>
      <div className="flex flex-col items-center text-center">
        <img src={Images.referAndEarn} alt="" className="h-44" />
        <h2 className="text-over-large mt-4 font-bold text-balance">{t('invite_friend_and_businesses')}</h2>
        <p className="text-hint mt-1.5">{t('copy_your_code')}</p>
      </div>
      <Loaded load={users.userInfo} placeholder={<CodeSkeleton />}>
        {({ refCode }) => (refCode ? <Code code={refCode} /> : null)}
      </Loaded>
      <h2 className="text-large mt-8 font-bold">{t('how_you_it_works')}</h2>
      <ol className="mt-4 flex flex-col gap-4">
        {steps.map((step, index) => (
          <li key={step} className="flex items-center gap-3.5">
            <span
              aria-hidden
              className="tinted grid size-10 shrink-0 place-items-center rounded-full font-bold [--tint:var(--accent)]"
            >
              {digits(index + 1)}
            </span>
            {t(step)}
          </li>
        ))}
      </ol>
    </Screen>
  );
});

const Code = observer(function Code({ code }: { code: string }) {
  // A full link to the sign-up page that carries the code, so the invited person need not type it.
  const url = network.origin + pages.signUp({ referralCode: code });
  const { appUrlPlaystore } = configuration();
  // Without a store link the second entry is dropped before joining, so the message is a single
  // line with no empty one after it.
  const text = [
    `Morvane ${t('referral_code')}: ${code}`,
    appUrlPlaystore && `${t('download_app_from_this_link')}: ${appUrlPlaystore}`,
  ]
    .filter(Boolean)
    .join('\n');
  // Confirms only if the copying succeeded. It serves both the bare code and the whole invitation,
  // with the same message.
  const copy = async (what: string) => {
    if (await copyText(what)) showMessage(t('referral_code_copied'), { type: 'success' });
  };
  // The share function takes the link as a separate field, so `text` does not contain it. The
  // clipboard has only one field, which is why the link is appended there on a line of its own.
  const share = async () => {
    if (canShare()) await shareOutside({ title: 'Morvane', text, url });
    else await copy(`${text}\n${url}`);
  };
  return (
    <>
      <div className="border-accent/60 large-letters:flex-wrap mt-6 flex items-center gap-3 rounded-xl border-2 border-dashed py-1.5 ps-5 pe-2">
        <b className="text-extra-large large-letters:basis-full min-w-0 flex-1 tracking-wider wrap-anywhere">
          {code}
        </b>
        <Button small look="soft" icon={<Copy size={18} />} onClick={() => void copy(code)}>
          {t('copy')}
        </Button>
      </div>
      <Button wide className="mt-4" icon={<Share2 size={20} />} onClick={() => void share()}>
        {t('invite')}
      </Button>
    </>
  );
});

/**
 * Repeats the margins of the code box and the button in `Code`, so that the page moves little when
 * the code arrives.
 */
const CodeSkeleton = () => (
  <>
    <Skeleton className="mt-6 h-13 rounded-xl" />
    <Skeleton className="mt-4 h-11.5 rounded-lg" />
  </>
);
