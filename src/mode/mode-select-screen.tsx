import { PencilRuler, Search } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { type ReactNode, useState, useSyncExternalStore } from 'react';

import { useDarkHead } from '#/ui/dark-head';
import { isCalm } from '#/ui/motion';

import type { AppMode } from './mode-controller';
import { ModeStrings, type ModeText } from './mode-strings';

interface ModeSelectScreenProps {
  onSelect: (mode: AppMode) => void;
  onRequireCustomerLogin: () => void;
}

/** The first screen of all: what did you come for? */
export const ModeSelectScreen = observer(function ModeSelectScreen(props: ModeSelectScreenProps) {
  const { onSelect, onRequireCustomerLogin } = props;
  useDarkHead();
  return (
    <main className="relative flex min-h-full flex-col justify-end overflow-hidden bg-[#013513]">
      <Film />
      <div className="absolute inset-0 bg-black/45" />
      <div className="relative flex flex-col items-center gap-2 px-6 pt-10 pb-18 text-center">
        <Logo />
        <h1 className="text-[22px] font-bold text-white">{ModeStrings.of('Services. On Demand.')}</h1>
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
          <div className="mt-2 flex justify-between text-[13px] text-[#013513]">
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
  title: ModeText;
  subtitle: ModeText;
  onClick: () => void;
}

function ModeCard({ icon, title, subtitle, onClick }: ModeCardProps) {
  return (
    <button
      type="button"
      onClick={onClick}
      className="flex flex-col items-center gap-2 rounded-lg border border-[#e3e7e4] bg-white px-3 py-5 text-center shadow-[0_6px_20px_#0135131a] transition-transform active:scale-[0.98]"
    >
      <span className="grid h-13 w-14.5 place-items-center rounded-xl border-[1.4px] border-[#00a34c]/45 bg-[#00a34c]/7 text-[#00a34c]">
        {icon}
      </span>
      <span className="text-[15px] font-bold text-[#141a16]">{ModeStrings.of(title)}</span>
      <span className="text-[12px] leading-[1.45] text-[#5d6861]">{ModeStrings.of(subtitle)}</span>
    </button>
  );
}

function Logo() {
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

const savesData = () =>
  (globalThis.navigator as Navigator & { connection?: { saveData?: boolean } }).connection?.saveData ===
    true || isCalm();

const wide = '(min-aspect-ratio: 4/5)';
const isWide = () => matchMedia(wide).matches;
const whenTurned = (changed: () => void) => {
  const query = matchMedia(wide);
  query.addEventListener('change', changed);
  return () => query.removeEventListener('change', changed);
};

/** Only the upper four fifths of the film show. Where it can't play or would be stretched, a picture stands still. */
function Film() {
  const [still] = useState(savesData);
  const fill = 'absolute inset-x-0 top-0 h-[125%] w-full object-cover object-top';
  const poster = '/assets/branding/mode_select_bg.webp';
  if (useSyncExternalStore(whenTurned, isWide))
    return (
      <img
        src="/assets/branding/mode_select_wide.svg"
        alt=""
        className="absolute inset-0 size-full object-cover object-bottom"
      />
    );
  if (still) return <img src={poster} alt="" className={fill} />;
  return (
    <video
      src="/assets/branding/mode_select_bg.mp4"
      poster={poster}
      className={fill}
      autoPlay
      muted
      loop
      playsInline
      aria-hidden
    />
  );
}
