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
  /** URL of the page with the whole list. */
  seeAll?: string | false;
  /** Content while the list loads, as high as the rows will be. */
  placeholder: ReactNode;
  children: (rows: readonly Row[]) => ReactNode;
  /** Whether to draw the rows immediately, because the section is probably visible without scrolling. */
  atOnce?: boolean;
  className?: string;
}

/** Section of the home page with a list: first a placeholder, then the rows. Hidden if the list is empty. */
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
  // Draw the sections one after another, because drawing all at once would delay the page and disturb
  // scrolling.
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

/** Message about all lists that failed to load, shown in place of the first of them. */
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
