import { type LucideIcon, X } from 'lucide-react';
import { useRef } from 'react';

import { bannerPlace } from '#/ui/messages';
import { word } from '#/ui/words';

interface Banner {
  title: string;
  subtitle?: string | undefined;
  icon: LucideIcon;
  color?: string | undefined;
  /** Button on the banner. A tap anywhere on the banner calls `run` too. */
  action?: { label: string; run: () => void } | undefined;
}

/** A card at the top of the screen about something that has just happened, such as a new message. */
export const RealtimeBanner = {
  show(banner: Banner) {
    bannerPlace.show(<BannerCard {...banner} />, 6000);
  },
  hide() {
    bannerPlace.hide();
  },
};

function BannerCard({ title, subtitle, icon: Icon, color = '#0e3b22', action }: Banner) {
  const before = useRef<HTMLElement>(null);
  const tap = () => {
    RealtimeBanner.hide();
    action?.run();
  };
  return (
    <div
      onFocus={({ currentTarget, relatedTarget }) => {
        if (!currentTarget.contains(relatedTarget)) before.current = relatedTarget as HTMLElement | null;
        bannerPlace.hold();
      }}
      onBlur={() => bannerPlace.letGo()}
      style={{ backgroundColor: color }}
      className="shadow-panel pointer-events-auto relative flex w-[560px] max-w-full items-center gap-3 rounded-[14px] p-2.5 ps-3 text-white"
    >
      {/* This invisible button takes taps anywhere on the card. Keyboards and screen readers use the other
          buttons. */}
      <button
        type="button"
        tabIndex={-1}
        aria-hidden
        className="absolute inset-0 rounded-[14px]"
        onClick={tap}
      />
      <span className="grid size-9.5 shrink-0 place-items-center rounded-lg bg-white/15">
        <Icon size={22} aria-hidden />
      </span>
      <div className="min-w-0 flex-1">
        <p className="line-clamp-2 text-[0.9375rem] leading-normal font-bold">{title}</p>
        {subtitle && <p className="truncate text-[0.8125rem] leading-normal text-white/80">{subtitle}</p>}
      </div>
      {action && (
        <button
          type="button"
          onClick={tap}
          style={{ color }}
          className="text-default relative min-h-[34px] shrink-0 rounded-[20px] bg-white px-3.5 font-bold"
        >
          {action.label}
        </button>
      )}
      <button
        type="button"
        aria-label={word('close')}
        onClick={({ detail }) => {
          RealtimeBanner.hide();
          // Closing the banner removes the focused button. If a key has pressed it (`detail` is 0), the focus
          // returns to where it was before.
          if (detail === 0) before.current?.focus();
        }}
        className="relative grid size-9 shrink-0 place-items-center rounded-full text-white/80"
      >
        <X size={20} aria-hidden />
      </button>
    </div>
  );
}
