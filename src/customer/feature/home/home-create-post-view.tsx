/*
 * Shows a card with a picture, a short text and a button that opens the page for a new job post.
 */
import { observer } from 'mobx-react-lite';

import { Images } from '#/customer/images';
import { pages } from '#/customer/pages';
import { Button } from '#/ui/button';
import { navigator } from '#/ui/navigator';
import { t } from '#/ui/texts';

/** Card that invites the customer to write a job post, if no listed service fits. */
export const HomeCreatePostView = observer(function HomeCreatePostView({ className }: { className: string }) {
  // The picture is positioned absolutely and takes no room, so the wide padding at the start keeps
  // the text off it. Both use logical sides and swap together in right-to-left languages.
  // `className` is added to the section's own spacing, so the caller can control where it appears.
  return (
    <section className={`mt-7 flex px-4 ${className}`}>
      <div className="card border-accent/30 relative flex min-h-59 flex-1 flex-col items-center justify-center overflow-hidden border ps-28 pe-6 text-center">
        <img src={Images.homeCreatePostMan} alt="" className="absolute start-2 bottom-0 h-30" />
        <h2 className="text-large font-medium">{t('post_for_customized_service')}</h2>
        <p className="text-small text-hint mt-1.5 mb-4 text-pretty">{t('create_post_text')}</p>
        <Button onClick={() => navigator.to(pages.createPost({}))}>{t('create_post')}</Button>
      </div>
    </section>
  );
});
