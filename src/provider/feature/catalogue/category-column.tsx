import { observer } from 'mobx-react-lite';
import { useEffect, useRef } from 'react';

import type { CategoryModel } from '#/shared/service/category-model';
import { scrolling } from '#/ui/motion';
import { Picture } from '#/ui/pictures/picture';
import { t } from '#/ui/texts';

/** Classes of a column that fills the height of the window, and stays in place when the page scrolls. */
export const column =
  'tablet:w-60 desktop:top-0 desktop:h-dvh sticky top-[calc(var(--safe-top)+57px)] flex h-[calc(100dvh-var(--safe-top)-57px)] w-27.5 shrink-0 flex-col self-start overflow-y-auto overscroll-contain no-scrollbar';

interface CategoryColumnProps {
  categories: readonly CategoryModel[];
  /** Id of the selected category. */
  selected: string;
  onSelect: (id: string) => void;
}

/** Column of categories. The selected one has no background, so that it looks connected to the content beside it. */
export const CategoryColumn = observer(function CategoryColumn({
  categories,
  selected,
  onSelect,
}: CategoryColumnProps) {
  const box = useRef<HTMLDivElement>(null);
  const drawn = useRef(false);

  useEffect(() => {
    const row = box.current?.querySelector<HTMLElement>('[aria-pressed="true"]');
    if (!box.current || !row) return;
    // Don't use `scrollIntoView`: it would scroll the page as well.
    const top = row.offsetTop - (box.current.clientHeight - row.offsetHeight) / 2;
    box.current.scrollTo({ top, behavior: drawn.current ? scrolling() : 'instant' });
    drawn.current = true;
  }, [selected]);

  return (
    <div ref={box} role="group" aria-label={t('categories')} className={column}>
      {categories.map(({ id = '', name, imageFullPath }) => (
        <button
          key={id}
          type="button"
          aria-pressed={id === selected}
          onClick={() => onSelect(id)}
          className={`${side} tablet:flex-row tablet:gap-3 tablet:px-4 tablet:text-start aria-pressed:text-brand flex flex-col items-center gap-1.5 px-2 py-3 text-center outline-offset-[-3px] aria-pressed:bg-transparent aria-pressed:font-medium`}
        >
          <span className="bg-accent/8 grid size-12 shrink-0 place-items-center rounded-full">
            <Picture src={imageFullPath} alt="" className="size-7.5 rounded-md bg-transparent!" />
          </span>
          <span className="text-small tablet:text-default line-clamp-2 leading-normal wrap-anywhere">
            {name}
          </span>
        </button>
      ))}
      <span aria-hidden className={`${side} min-h-5 flex-1`} />
    </div>
  );
});

/** Background of the column, with round corners above and below the selected category. */
const side =
  'bg-card transition-[border-radius] has-[+[aria-pressed=true]]:rounded-ee-2xl [[aria-pressed=true]+&]:rounded-se-2xl';
