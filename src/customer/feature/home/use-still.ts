import { useEffect, useLayoutEffect } from 'react';

import { CategoryController } from '#/customer/feature/category/category-controller';
import { endStill } from '#/shared/start/home-snapshot';
import { keepStill } from '#/shared/start/keep-still';
import { useLayer } from '#/ui/layer';
import { navigator } from '#/ui/navigator';
import { find } from '#/ui/registry';
import { layout } from '#/ui/width';

import { HomeLists } from './home-lists';

/** By then its pictures are here, and it has not begun to turn. */
const quietMoment = 1500;

/** Home takes the place of its still once it has something to show, and leaves a new one for the next start. */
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
