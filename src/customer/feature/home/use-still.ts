import { useEffect, useLayoutEffect } from 'react';

import { CategoryController } from '#/customer/feature/category/category-controller';
import { endStill } from '#/shared/start/home-snapshot';
import { keepStill } from '#/shared/start/keep-still';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { layout } from '#/ui/width';

import { HomeLists } from './home-lists';

/**
 * Time in ms to wait before storing a copy of the home page, which the app shows while it starts next time.
 * After this wait the pictures have loaded, but no carousel has moved.
 */
const quietMoment = 1500;

/**
 * Removes the copy of the home page that the app shows while it starts, and stores a new copy for the next
 * start.
 */
export function useStill() {
  const page = useLayer();
  const { value, failed } = find(CategoryController).categoryList;
  const isHere = value !== undefined || failed;
  const { isFirstHere } = find(HomeLists);

  useLayoutEffect(() => {
    if (isHere) endStill();
  }, [isHere]);

  useEffect(() => {
    if (!isFirstHere || layout.isDesktop) return undefined;
    const timer = setTimeout(() => {
      const frame = document.querySelector('[data-page="/"]');
      if (frame && navigator.layers.at(-1) === page && page.address === '/') keepStill(frame);
    }, quietMoment);
    return () => clearTimeout(timer);
  }, [isFirstHere, page]);
}
