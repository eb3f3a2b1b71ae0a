import { as, flag, integer, many, text } from '#/shared/records/record';
import { carried, type Guard, needed, packed, page } from '#/ui/page';

/** If the list has only one picture, opens the page that zooms it instead. */
const zoomsSinglePicture: Guard = (address) => {
  const { imageList = [], appBarTitle: title, createdAt, fromApp } = imagePages.imageList.in(address) ?? {};
  const [image, another] = imageList;
  return image && !another ? imagePages.zoomImage({ title, image, createdAt, fromApp }) : undefined;
};

/** Pages that show pictures in full size. All roles share them. */
export const imagePages = {
  imageList: page(
    '/custom-image-list-screen',
    {
      imageList: needed(packed(many(text))),
      index: needed(integer),
      // `carried` values are kept in memory, so a forged link can't set them.
      appBarTitle: carried(text),
      createdAt: carried(text),
      fromApp: carried(flag),
    },
    () => import('#/shared/images/image-detail-screen'),
    { guard: zoomsSinglePicture },
  ),
  zoomImage: page(
    '/zoom-image',
    {
      title: carried(text),
      image: needed(as('imagePath', text)),
      createdAt: carried(text),
      fromApp: carried(flag),
    },
    () => import('#/shared/images/zoom-image'),
  ),
};
