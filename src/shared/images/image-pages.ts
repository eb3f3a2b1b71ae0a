import { as, flag, integer, many, text } from '#/shared/records/record';
import { carried, type Guard, needed, packed, page } from '#/ui/page';

/** One picture needs no list. */
const zoomsSinglePicture: Guard = (address) => {
  const { imageList = [], appBarTitle: title, createdAt, fromApp } = imagePages.imageList.in(address) ?? {};
  const [image, another] = imageList;
  return image && !another ? imagePages.zoomImage({ title, image, createdAt, fromApp }) : undefined;
};

/** The pages on which pictures fill the window, the same on all sides. */
export const imagePages = {
  imageList: page(
    '/custom-image-list-screen',
    {
      imageList: needed(packed(many(text))),
      index: needed(integer),
      // A link could say anything there.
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
