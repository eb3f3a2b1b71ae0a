/*
 * Shows testimonials one at a time, with a counter and arrow buttons in the heading. The position
 * is kept in `WebLandingController`: the buttons and the carousel's `onSlide` both write it
 * through `setCurrentIndex`, and both follow the index read back from there, so they stay in step.
 */
import { ArrowLeft, ArrowRight, Quote } from 'lucide-react';
import { observer } from 'mobx-react-lite';

import { Carousel } from '#/ui/lists/carousel';
import { Picture } from '#/ui/pictures/picture';
import { find } from '#/ui/registry';
import { digits } from '#/ui/texts';
import { word } from '#/ui/words';

import { WebLandingController } from './web-landing-controller';

export const TestimonialWidget = observer(function TestimonialWidget() {
  const { webLandingContent, texts, currentIndex, setCurrentIndex } = find(WebLandingController);
  // Content that hasn't loaded counts as no testimonials, so the section is absent until then.
  const testimonials = webLandingContent.value?.testimonial ?? [];
  // The stored index isn't checked against the list, so it is limited here: 4 with three
  // testimonials becomes 2. An empty list gives -1, which is never used because the next line
  // returns.
  const index = Math.min(currentIndex, testimonials.length - 1);
  if (testimonials.length === 0) return null;
  // The index starts at 0 and the counter at 1. With three testimonials, index 0 reads 1/3 and
  // disables the previous button; index 2 reads 3/3 and disables the next one. The carousel isn't
  // endless, so it ends where the buttons do. Its own arrows and marks are off because the heading
  // has them, and a single testimonial needs neither counter nor buttons.
  return (
    <section className="bg-card rounded-3xl p-12">
      <div className="flex min-h-11 items-center gap-2">
        <h2 className="text-huge min-w-0 flex-1 leading-tight font-bold">{texts.testimonial_title}</h2>
        {testimonials.length > 1 && (
          <>
            <span className="text-hint me-2">{digits(`${index + 1}/${testimonials.length}`)}</span>
            <button
              type="button"
              aria-label={word('previous')}
              disabled={index === 0}
              onClick={() => setCurrentIndex(index - 1)}
              className="icon-button border-edge border"
            >
              <ArrowLeft size={20} />
            </button>
            <button
              type="button"
              aria-label={word('next')}
              disabled={index === testimonials.length - 1}
              onClick={() => setCurrentIndex(index + 1)}
              className="icon-button border-edge border"
            >
              <ArrowRight size={20} />
            </button>
          </>
        )}
      </div>
      <Carousel
        label={texts.testimonial_title ?? ''}
        endless={false}
        marks="none"
        arrows={false}
        index={index}
        onSlide={setCurrentIndex}
        className="mt-8"
      >
        {testimonials.map(({ id, name, designation, review, imageFullPath }) => (
          <figure key={id} className="flex items-center gap-10">
            <Picture src={imageFullPath} alt="" className="size-44 rounded-3xl" />
            <div className="min-w-0 flex-1">
              <Quote size={36} className="text-accent" aria-hidden />
              <blockquote className="text-over-large mt-3 line-clamp-5 leading-relaxed">{review}</blockquote>
              <figcaption className="mt-4">
                <span className="font-bold">{name}</span>
                {designation && <span className="text-hint block">{designation}</span>}
              </figcaption>
            </div>
          </figure>
        ))}
      </Carousel>
    </section>
  );
});
