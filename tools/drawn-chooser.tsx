import { renderToStaticMarkup } from 'react-dom/server';

import { ModeSelectScreen } from '#/mode/mode-select-screen';
import { type LanguageCode, texts } from '#/ui/texts';

const nothing = () => {};

/** The role chooser as a page shows it, without any script. */
export function drawChooser(language: LanguageCode) {
  texts.language = language;
  return renderToStaticMarkup(
    // The phone's own letters: fetching others would hold up the app.
    <div
      className="absolute inset-0 flex flex-col overflow-y-auto"
      style={{ fontFamily: "'Roboto meanwhile', 'Bengali meanwhile', system-ui, sans-serif" }}
    >
      <ModeSelectScreen onSelect={nothing} onRequireCustomerLogin={nothing} />
    </div>,
  );
}
