/**
 * Draws one full-width page of a snapping row: a heading and subtitle between a background picture
 * at the top and an image that fills the remaining height. It holds no state; the parent decides
 * through `isShown` which page can be used.
 */
interface PagerContentProps {
  text: string;
  subTitle: string;
  image: string;
  /** Picture at the top of the page, in front of the background picture `ground`. */
  topImage?: string;
  /** Background picture at the top of the page. */
  ground: string;
  /**
   * While this is false the section is `inert`, so the Tab key and screen readers skip a page that
   * isn't the current one.
   */
  isShown: boolean;
}

export function PagerContent({ text, subTitle, image, topImage, ground, isShown }: PagerContentProps) {
  return (
    <section
      inert={!isShown}
      className="flex w-full shrink-0 snap-center snap-always flex-col items-center overflow-y-auto"
    >
      <div className="relative w-full shrink-0">
        <img src={ground} alt="" className="h-[28vh] w-full object-cover object-bottom" />
        {topImage && (
          <img
            src={topImage}
            alt=""
            className="absolute inset-x-0 -bottom-2.5 mx-auto max-h-[13vh] max-w-[80%]"
          />
        )}
      </div>
      <div className="flex flex-col items-center gap-2.5 px-7 pt-10 text-center">
        <h1 className="text-over-large font-bold text-balance">{text}</h1>
        <p className="text-hint max-w-md text-pretty">{subTitle}</p>
      </div>
      <img src={image} alt="" className="min-h-40 w-full flex-1 basis-0 object-contain pt-4" />
    </section>
  );
}
