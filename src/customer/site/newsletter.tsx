/*
 * Shows the newsletter band and sends the typed email address to SplashController. The address
 * lives in the component's state; submitting the form runs subscribe, which either shows what is
 * wrong or sends it and then empties the field. The heading and the text come from the settings,
 * with translated texts to fall back on.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';

import { configuration } from '#/customer/api/configuration';
import { SplashController } from '#/customer/feature/splash/splash-controller';
import { Images } from '#/customer/images';
import { whenDone } from '#/shared/api/change';
import { FormValidation } from '#/shared/form/form-validation';
import { Button } from '#/ui/button';
import { Form } from '#/ui/fields/form';
import { showMessage } from '#/ui/messages';
import { find } from '#/ui/registry';
import { t } from '#/ui/texts';

export const Newsletter = observer(function Newsletter() {
  const splash = find(SplashController);
  const [email, setEmail] = useState('');
  // Only null or undefined brings in the translated text below; an empty string from the settings
  // is shown as it is.
  const { newsletterTitle, newsletterDescription } = configuration();

  const subscribe = async () => {
    // In spite of its name, isValidEmail returns the problem to show, and something falsy if there
    // is none.
    const problem = FormValidation.isValidEmail(email);
    if (problem) showMessage(problem, { type: 'info' });
    else
      await whenDone(splash.newsLetterSubscription(email.trim()), () =>
        setEmail((now) => (now === email ? '' : now)),
      );
  };

  return (
    <section className="in-data-[theme=dark]:bg-card text-primary relative isolate overflow-hidden bg-[#e4f3e9] in-data-[theme=dark]:text-white">
      <img
        src={Images.footerBg}
        alt=""
        className="absolute inset-0 -z-1 size-full mask-l-from-50% object-cover object-bottom opacity-60 in-data-[theme=dark]:opacity-15"
      />
      <div className="mx-auto flex min-h-44 max-w-[1200px] items-center gap-12 py-8 *:flex-1">
        <div>
          <h2 className="text-extra-large font-bold">
            {newsletterTitle ?? t('newsletter_subscription_title')}
          </h2>
          <p className="text-default mt-1">
            {newsletterDescription ?? t('newsletter_subscription_subtitle')}
          </p>
        </div>
        <Form send={subscribe} className="text-box text-ink min-h-14 rounded-full pe-1.5">
          <input
            type="email"
            autoComplete="email"
            aria-label={t('type_email')}
            placeholder={t('type_email')}
            className="text-input ps-2"
            value={email}
            onChange={(event) => setEmail(event.target.value)}
          />
          <Button type="submit" className="rounded-full">
            {t('subscribe')}
          </Button>
        </Form>
      </div>
    </section>
  );
});
