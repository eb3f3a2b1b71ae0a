import { CloudOff } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { type ReactNode, useEffect, useState } from 'react';

import { Button } from '#/ui/button';
import { inTurn } from '#/ui/in-turn';
import { find } from '#/ui/registry';
import { FailedView } from '#/ui/status/status-views';
import { t } from '#/ui/texts';
import { TitleWidget } from '#/ui/title-widget';
import { word } from '#/ui/words';

import { HomeLists, type List } from './home-lists';

interface HomeSectionProps<Row> {
  list: List<Row>;
  title?: string;
  /** The address of the page with all of them. */
  seeAll?: string | false;
  /** As high as what comes. */
  placeholder: ReactNode;
  children: (rows: readonly Row[]) => ReactNode;
  /** Stands on the first screen, most likely, and doesn't wait for its turn. */
  atOnce?: boolean;
  className?: string;
}

/** A part of home with a list of its own: first its shape, then its rows. It takes no space without any. */
export const HomeSection = observer(function HomeSection<Row>({
  list,
  title,
  seeAll,
  placeholder,
  children,
  atOnce = false,
  className = 'mt-5',
}: HomeSectionProps<Row>) {
  const rows = list.items ?? list.value;
  const [isDue, setDue] = useState(atOnce);
  const waits = !!rows && !isDue;
  // All at once would hold up the first screen, and whoever scrolls.
  useEffect(() => (waits ? inTurn(() => setDue(true)) : undefined), [waits]);
  if (rows?.length === 0) return null;
  if (!rows && list.failed) return <Missing list={list} />;
  return (
    <section className={`${atOnce ? '' : 'home-section'} ${className}`}>
      {title && (
        <TitleWidget seeAll={seeAll} className="mb-1 px-4">
          {title}
        </TitleWidget>
      )}
      {rows && isDue ? children(rows) : placeholder}
    </section>
  );
}) as <Row>(props: HomeSectionProps<Row>) => ReactNode;

/** One note for all that couldn't be had, in place of the first. */
const Missing = observer(function Missing({ list }: { list: List }) {
  const lists = find(HomeLists);
  if (lists.failed[0]?.list !== list) return null;
  if (lists.isEmpty) return <FailedView retry={() => lists.retry()} reason={list.reason} />;
  return (
    <div role="alert" className="bg-soft mx-4 mt-7 flex items-center gap-3 rounded-xl py-2 ps-4 pe-2">
      <CloudOff size={22} strokeWidth={1.7} className="text-hint shrink-0" aria-hidden />
      <p className="min-w-0 flex-1">{t('some_not_loaded')}</p>
      <Button small look="plain" onClick={() => lists.retry()}>
        {word('try_again')}
      </Button>
    </div>
  );
});
