/*
 * Draws one category as a link with its picture above its name, along with a placeholder of the
 * same build. Both fill the width they are given, so the surrounding grid or row decides their
 * size.
 */
import { observer } from 'mobx-react-lite';

import type { CategoryModel } from '#/shared/service/category-model';
import { PageLink } from '#/ui/page-link';
import { Picture } from '#/ui/pictures/picture';
import { Skeleton } from '#/ui/status/skeleton';

interface CategoryTileProps {
  category: CategoryModel;
  to: string;
}

export const CategoryTile = observer(function CategoryTile({
  category: { name, imageFullPath },
  to,
}: CategoryTileProps) {
  // The picture has an empty `alt` because the name below it already labels the link. With large
  // letters the picture's box becomes half as high, which leaves more room for the text.
  return (
    <PageLink to={to} className="group flex flex-col items-center gap-2 rounded-xl text-center">
      <span className="bg-accent/8 large-letters:aspect-2/1 grid aspect-square w-full place-items-center rounded-xl">
        <Picture
          src={imageFullPath}
          alt=""
          className="large-letters:w-[36%] aspect-square w-[64%] rounded-lg bg-transparent!"
        />
      </span>
      <span className="text-small group-hover:text-brand line-clamp-2 w-full leading-normal font-medium wrap-anywhere">
        {name}
      </span>
    </PageLink>
  );
});

/**
 * The box keeps the proportions of the tile's picture, in both letter sizes, so the layout moves
 * little when the real tiles replace it.
 */
export const CategoryTileShimmer = () => (
  <div className="flex flex-col items-center gap-2">
    <Skeleton className="large-letters:aspect-2/1 aspect-square w-full rounded-xl" />
    <Skeleton className="h-3 w-3/4" />
  </div>
);
