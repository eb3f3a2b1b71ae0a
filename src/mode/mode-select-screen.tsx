/*
 * Shows the role chooser over a moving or still background and passes the user's choice to two
 * callbacks. One enters a mode directly, the other asks for the customers' sign-in first. Texts
 * come from `ModeStrings`, which needs no loaded language file. The background starts as a
 * picture, and a timer later decides whether a video is laid over it.
 */
import { PencilRuler, Search } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { type ReactNode, useEffect, useState } from 'react';

import { useDarkHead } from '#/ui/dark-head';
import { wantsLessMotion } from '#/ui/motion';
import { useTabTitle } from '#/ui/tab-title';

import type { AppMode } from './mode-controller';
import { ModeStrings, type ModeText } from './mode-strings';

interface ModeSelectScreenProps {
  /**
   * Enters the mode without a sign-in from this screen. "Provider" and "Skip" use it, and "Skip"
   * enters as a customer.
   */
  onSelect: (mode: AppMode) => void;
  /**
   * Used by both "Buyer" and "Sign In", which therefore lead to the same place.
   */
  onRequireCustomerLogin: () => void;
}

/** The first screen for new users, on which they choose a role. */
export const ModeSelectScreen = observer(function ModeSelectScreen(props: ModeSelectScreenProps) {
  const { onSelect, onRequireCustomerLogin } = props;
  useDarkHead();
  useTabTitle(ModeStrings.of('Services. On Demand.'));
  return (
    // On small phones the app's text is smaller. This screen keeps the normal size.
    <main className="bg-primary relative flex min-h-full flex-col justify-end overflow-hidden text-[1rem] [@media(device-width<380px)]:text-[1.1111rem]">
      <Film />
      <div className="absolute inset-0 bg-black/45" />
      <div className="relative flex flex-col items-center gap-2 px-6 pt-10 pb-18 text-center">
        <Logo />
        <h1 className="text-[1.375em] font-bold text-white">{ModeStrings.of('Services. On Demand.')}</h1>
      </div>
      <div className="relative rounded-t-[14px] bg-white px-4 pb-[calc(var(--safe-bottom)+10px)]">
        <div className="mx-auto max-w-[560px]">
          <div className="-mt-11 grid grid-cols-2 gap-3">
            <ModeCard
              icon={<Search size={26} />}
              title="Buyer"
              subtitle="I need someone for a job"
              onClick={onRequireCustomerLogin}
            />
            <ModeCard
              icon={<PencilRuler size={26} />}
              title="Provider"
              subtitle="I want to work and earn"
              onClick={() => onSelect('provider')}
            />
          </div>
          <div className="text-primary mt-2 flex justify-between text-[0.8125em]">
            <button
              type="button"
              className="min-h-11 px-2 underline underline-offset-4"
              onClick={() => onSelect('customer')}
            >
              {ModeStrings.of('Skip')}
            </button>
            <button
              type="button"
              className="min-h-11 px-2 font-semibold underline underline-offset-4"
              onClick={onRequireCustomerLogin}
            >
              {ModeStrings.of('Sign In')}
            </button>
          </div>
        </div>
      </div>
    </main>
  );
});

interface ModeCardProps {
  icon: ReactNode;
  /**
   * The English text, which is also the key of the translation. `ModeCard` translates it, so
   * callers must not pass translated text.
   */
  title: ModeText;
  subtitle: ModeText;
  onClick: () => void;
}

function ModeCard({ icon, title, subtitle, onClick }: ModeCardProps) {
  return (
    <button
      type="button"
      onClick={onClick}
      className="shadow-primary/10 flex flex-col items-center gap-2 rounded-lg border border-[#e3e7e4] bg-white px-3 py-5 text-center shadow-[0_6px_20px] transition-transform active:scale-[0.98]"
    >
      <span className="grid h-13 w-14.5 place-items-center rounded-xl border-[1.4px] border-[#00a34c]/45 bg-[#00a34c]/7 text-[#00a34c]">
        {icon}
      </span>
      <span className="text-[0.9375em] font-bold text-[#141a16]">{ModeStrings.of(title)}</span>
      <span className="text-[0.75em] leading-[1.45] text-[#5d6861]">{ModeStrings.of(subtitle)}</span>
    </button>
  );
}

function Logo() {
  // After a failed load, an empty box of the same height takes the logo's place, so the heading
  // below doesn't move.
  const [missing, setMissing] = useState(false);
  if (missing) return <div className="h-14" />;
  return (
    <img
      src="/assets/customer/logo_white_dot.png"
      alt="Morvane"
      className="h-14"
      onError={() => setMissing(true)}
    />
  );
}

/**
 * The part of the browser's Network Information API that is read here. Some browsers don't have
 * it, hence the optional fields.
 */
type Connection = { saveData?: boolean; effectiveType?: string };

/**
 * Returns whether to play the film: not on slow connections, where other files are more urgent, and not if
 * the browser is set to save data.
 */
function shouldPlayFilm() {
  // `globalThis` makes clear that this is the browser's navigator, not the app's own `navigator`
  // from '#/ui/navigator'.
  const { connection } = globalThis.navigator as Navigator & { connection?: Connection };
  // Without connection data the defaults count as a fast connection, so only motion and window
  // shape decide. A window of 390 × 844 has a ratio of about 0.46 and may play the film; one of
  // 800 × 1000 has exactly 4/5 and may not.
  const { saveData = false, effectiveType = '4g' } = connection ?? {};
  return (
    !saveData &&
    effectiveType === '4g' &&
    !wantsLessMotion() &&
    !matchMedia('(min-aspect-ratio: 4/5)').matches
  );
}

/**
 * Background of the role chooser: a picture, and on phones a video after some seconds. Wide windows show a
 * drawing instead, since they would stretch the picture.
 */
function Film() {
  const [plays, setPlays] = useState(false);
  useEffect(() => {
    // The conditions are checked once, when the three seconds are over, and not again. If the
    // window becomes wide after that, the video's own media query hides it. Clearing the timer
    // keeps it from firing after the user has left the screen.
    const timer = setTimeout(() => setPlays(shouldPlayFilm()), 3000);
    return () => clearTimeout(timer);
  }, []);
  // Only the upper four fifths of the picture are visible.
  const fill = 'absolute inset-x-0 top-0 h-[125%] w-full object-cover object-top';
  // The picture stays mounted beneath the video, so the background isn't empty while the video
  // loads. `muted` and `playsInline` are needed because phone browsers otherwise refuse to start a
  // video by themselves or open it in full screen.
  return (
    <>
      <picture>
        <source media="(min-aspect-ratio: 4/5)" srcSet="/assets/branding/mode_select_wide.svg" />
        <img
          src="/assets/branding/mode_select_bg.webp"
          alt=""
          className={`${fill} [@media(min-aspect-ratio:4/5)]:h-full [@media(min-aspect-ratio:4/5)]:object-bottom`}
        />
      </picture>
      {plays && (
        <video
          src="/assets/branding/mode_select_bg.mp4"
          className={`${fill} [@media(min-aspect-ratio:4/5)]:hidden`}
          autoPlay
          muted
          loop
          playsInline
          aria-hidden
        />
      )}
    </>
  );
}
