/*
 * Fills a page for an address that leads nowhere with an icon, a heading and one button. The
 * button goes back if there is history, or else replaces everything with the start page, so it
 * works after a direct visit too.
 */
import { Compass } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { Button } from '#/ui/button';
import { navigator } from '#/ui/navigator';
import { useTabTitle } from '#/ui/tab-title';
import { word } from '#/ui/words';

import { IconDrawing } from './empty-view';

export const NotFoundView = observer(function NotFoundView() {
  useTabTitle(word('not_found'));
  return (
    <main className="m-auto flex max-w-sm flex-col items-center gap-2 p-8 text-center">
      <IconDrawing>
        <Compass />
      </IconDrawing>
      <h1 className="text-large font-medium">{word('not_found')}</h1>
      <Button
        className="mt-4"
        onClick={() => (navigator.canGoBack ? navigator.back() : navigator.replaceAll('/'))}
      >
        {word('back')}
      </Button>
    </main>
  );
});
