/*
 * Closes the job post flow with a confirmation and two ways onward, keeping no state of its own.
 * The main button swaps this screen for the customer's job posts through `navigator.replace`,
 * while the plain one goes through `navigator.replaceAll` to the home page.
 */
import { CircleCheck } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { pages } from '#/customer/pages';
import { Button } from '#/ui/button';
import { navigator } from '#/ui/navigator';
import { Screen } from '#/ui/screen';
import { t } from '#/ui/texts';

/** Confirms that the job post was sent to providers, and leads to the page where their offers appear. */
export default observer(function PostCreateSuccessfullyScreen() {
  // Both buttons use a form of replace instead of `navigator.to`, so neither is written as a step
  // on top of this confirmation. The icon is hidden from screen readers because the heading
  // already says the same.
  return (
    <Screen title={t('create_post')} name={t('your_post_has_been_created_successfully')} width={480}>
      <div className="flex flex-1 flex-col items-center justify-center gap-3 text-center">
        <CircleCheck size={72} strokeWidth={1.5} className="text-accent" aria-hidden />
        <h2 className="text-over-large font-bold text-balance">
          {t('your_post_has_been_created_successfully')}
        </h2>
        <p className="text-hint">{t('stay_tuned_for_responses')}</p>
        <Button className="mt-5 min-w-50" onClick={() => navigator.replace(pages.myPosts({}))}>
          {t('view_post')}
        </Button>
        <Button look="plain" onClick={() => navigator.replaceAll(pages.home({}))}>
          {t('go_back_to_home')}
        </Button>
      </div>
    </Screen>
  );
});
