import { readFileSync } from 'node:fs';

import type { ReactNode } from 'react';
import { renderToStaticMarkup } from 'react-dom/server';

import AccessLocationScreen from '#/customer/feature/location/access-location-screen';
import { ModeSelectScreen } from '#/mode/mode-select-screen';
import { navigator } from '#/ui/navigator';
import { Stage } from '#/ui/stage';
import { type LanguageCode, texts } from '#/ui/texts';

const nothing = () => {};

/** A page's HTML as it shows without any script. */
const draw = (page: ReactNode, className?: string) =>
  renderToStaticMarkup(
    // The phone's own letters: fetching others would hold up the app.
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

/** The question where a newcomer wants services, as a phone shows it. */
export function drawPlaceQuestion(language: LanguageCode) {
  texts.use(language, JSON.parse(readFileSync(`public/assets/language/${language}.json`, 'utf8')));
  navigator.enter({ pages: [], notFound: () => null });
  navigator.show(<AccessLocationScreen />);
  // The app's own files come before its picture, and its pages alone are marked.
  return draw(<Stage />)
    .replace(/<link[^>]*>/, '')
    .replace('<img', '<img loading="lazy" fetchpriority="low"')
    .replace(' data-page=""', '');
}
