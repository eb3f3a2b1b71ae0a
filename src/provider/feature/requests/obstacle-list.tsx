/*
 * Renders what obstacles() finds as rows of links, or nothing at all, so that the caller's margin
 * leaves no gap.
 */
import { TriangleAlert } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { PageLink } from '#/ui/page-link';
import { t } from '#/ui/texts';

import { obstacles } from './obstacles';

/** List of reasons why the provider gets no new requests, each with a link to solve the problem. */
export const ObstacleList = observer(function ObstacleList({ className = '' }: { className?: string }) {
  // Called during render, so MobX tracks the observables read inside and redraws the list when
  // they change. The text can serve as key because obstacles() adds each text at most once.
  const found = obstacles();
  if (found.length === 0) return null;
  return (
    <ul className={`flex flex-col gap-2 ${className}`}>
      {found.map(({ text, to, label }) => (
        <li key={text}>
          <PageLink
            to={to}
            className="bg-warning/16 flex min-h-13 items-center gap-3 rounded-[10px] px-3.5 py-2.5"
          >
            <TriangleAlert size={20} strokeWidth={1.7} aria-hidden className="shrink-0" />
            <span className="min-w-0 flex-1 leading-snug">
              {t(text)} <span className="link font-medium">{t(label)}</span>
            </span>
          </PageLink>
        </li>
      ))}
    </ul>
  );
});
