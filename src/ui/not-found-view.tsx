/*
 * Tells the user that an address matches no page and offers a way out. The button closes this page
 * if others are open; otherwise it opens `/` in its place, because `back()` does nothing when only
 * one page is open.
 */
import { Compass } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { Button } from './button';
import { IconDrawing } from './empty-view';
import { navigator } from './navigator';
import { useTabTitle } from './tab-title';
import { word } from './words';

/** Shown for an address that leads nowhere. */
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
