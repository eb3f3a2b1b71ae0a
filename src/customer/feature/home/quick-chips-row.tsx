import { Plus } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { configuration } from '#/customer/api/configuration';
import { pages } from '#/customer/pages';
import { Shelf } from '#/ui/lists/shelf';
import { PageLink } from '#/ui/page-link';
import { t } from '#/ui/texts';

/** By the words that the server knows. */
const searches = [
  ['mv_home_chip_ac', 'AC servicing'],
  ['mv_home_chip_cleaning', 'Deep cleaning'],
  ['mv_home_chip_plumbing', 'Plumbing'],
  ['mv_home_chip_electrician', 'Electrician'],
  ['mv_home_chip_pest', 'Pest control'],
] as const;

// Not as wide as its text before it is laid out, one would move the others: Safari then begins in the middle of the row.
const chip =
  'flex min-h-10 items-center gap-1.5 rounded-full px-4 whitespace-nowrap [content-visibility:visible]!';

/** What is looked for most, one tap away. */
export const MvQuickChipsRow = observer(function MvQuickChipsRow() {
  const { biddingStatus } = configuration();
  return (
    // Begun anew when that is known: a row that snaps stays at the chip with which it began.
    <Shelf key={String(biddingStatus)} gap={8}>
      {biddingStatus && (
        <PageLink to={pages.createPost({})} className={`${chip} bg-[#ffc933] font-bold text-[#14201a]`}>
          <Plus size={18} aria-hidden />
          {t('mv_home_post_task')}
        </PageLink>
      )}
      {searches.map(([label, query]) => (
        <PageLink key={label} to={pages.search({ query })} className={`${chip} border-hint/25 border`}>
          {t(label)}
        </PageLink>
      ))}
    </Shelf>
  );
});
