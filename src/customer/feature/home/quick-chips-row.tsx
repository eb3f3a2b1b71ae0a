import { Plus } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { configuration } from '#/customer/api/configuration';
import { pages } from '#/customer/pages';
import { Shelf } from '#/ui/lists/shelf';
import { PageLink } from '#/ui/page-link';
import { t } from '#/ui/texts';

/**
 * Chips, each with the key of its label and the text to search for. The server finds this English text
 * whatever the user's language is.
 */
const searches = [
  ['mv_home_chip_ac', 'AC servicing'],
  ['mv_home_chip_cleaning', 'Deep cleaning'],
  ['mv_home_chip_plumbing', 'Plumbing'],
  ['mv_home_chip_electrician', 'Electrician'],
  ['mv_home_chip_pest', 'Pest control'],
] as const;

// Turns off the `content-visibility: auto` that `Shelf` sets. With it, Safari scrolls to the middle of the
// row if the chips get their width late.
const chip =
  'flex min-h-10 items-center gap-1.5 rounded-full px-4 whitespace-nowrap [content-visibility:visible]!';

/** Row of chips that search for popular services. */
export const MvQuickChipsRow = observer(function MvQuickChipsRow() {
  const { biddingStatus } = configuration();
  return (
    // The React key rebuilds the row when the configuration arrives and adds a first chip. Otherwise the row
    // would stay scrolled past this chip.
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
