import { readFileSync } from 'node:fs';

import type { ReactNode } from 'react';
import { renderToStaticMarkup } from 'react-dom/server';

import AccessLocationScreen from '#/customer/feature/location/access-location-screen';
import { ModeSelectScreen } from '#/mode/mode-select-screen';
import { navigator } from '#/ui/navigator';
import { Stage } from '#/ui/stage';
import { type LanguageCode, texts } from '#/ui/texts';

const nothing = () => {};

/** Returns a page's HTML as it looks without any script. */
const draw = (page: ReactNode, className?: string) =>
  renderToStaticMarkup(
    // Only the phone's own fonts, since loading others would delay the app.
    <div
      className={className}
      style={{ fontFamily: "'Roboto meanwhile', 'Bengali meanwhile', system-ui, sans-serif" }}
    >
      {page}
    </div>,
  );

export function drawChooser(language: LanguageCode) {
  texts.language = language;
  return draw(
    <ModeSelectScreen onSelect={nothing} onRequireCustomerLogin={nothing} />,
    'absolute inset-0 flex flex-col overflow-y-auto',
  );
}

/** Returns the HTML of the page that asks new customers where they want services, as phones show it. */
export function drawPlaceQuestion(language: LanguageCode) {
  texts.use(language, JSON.parse(readFileSync(`public/assets/language/${language}.json`, 'utf8')));
  navigator.enter({ pages: [], notFound: () => null });
  navigator.show(<AccessLocationScreen />);
  // The image must load after the app's files, and only pages of the running app have `data-page`.
  return draw(<Stage />)
    .replace(/<link[^>]*>/, '')
    .replace('<img', '<img loading="lazy" fetchpriority="low"')
    .replace(' data-page=""', '');
}
