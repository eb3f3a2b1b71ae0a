import { observer } from 'mobx-react-lite';

import { nameOfDay } from '#/shared/time/name-of-day';
import { showTime } from '#/shared/time/show';
import { PageLink } from '#/ui/page-link';
import { t } from '#/ui/texts';

interface Ahead {
  id: string | undefined;
  /** The address of its page. */
  to: string;
  at: Date | undefined;
  what: string | undefined;
}

interface AheadRowsProps {
  title: string;
  jobs: readonly Ahead[];
  /** The address of the page with all of them, or what shows them. */
  all: string | (() => unknown);
}

/** The others are one tap away. */
const most = 3;

/** The next few jobs of a kind, each with its day and time. */
export const AheadRows = observer(function AheadRows({ title, jobs, all }: AheadRowsProps) {
  const name = `${t('see_all')}: ${title}`;
  return (
    <section className="card overflow-hidden">
      <div className="flex min-h-11 items-center justify-between gap-3 ps-4 pe-2 pt-1.5">
        <h2 className="text-large font-bold">{title}</h2>
        {typeof all === 'string' ? (
          <PageLink to={all} label={name} className="link flex min-h-11 items-center px-2">
            {t('see_all')}
          </PageLink>
        ) : (
          <button type="button" aria-label={name} onClick={all} className="link min-h-11 px-2">
            {t('see_all')}
          </button>
        )}
      </div>
      <ul>
        {jobs.slice(0, most).map(({ id, to, at, what }) => (
          <li key={id} className="border-line not-last:border-b">
            <PageLink
              to={to}
              className="hover:bg-hover flex min-h-16 items-center gap-3 px-4 py-2.5 outline-offset-[-2px]"
            >
              <span className="w-[5.8em] shrink-0 leading-snug">
                <b className="block first-letter:uppercase">{at && nameOfDay(at)}</b>
                <span lang="en" dir="ltr" className="text-small text-hint">
                  {showTime(at)}
                </span>
              </span>
              <span className="line-clamp-2 min-w-0 flex-1 leading-snug">{what}</span>
            </PageLink>
          </li>
        ))}
      </ul>
    </section>
  );
});
