import { Flame } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { useEffect, useEffectEvent, useRef, useState } from 'react';

import { ServiceWidgetHorizontal } from '#/customer/feature/service/service-widget-horizontal';
import { ServiceWidgetVertical } from '#/customer/feature/service/service-widget-vertical';
import type { ProviderData } from '#/shared/provider/provider-model';
import { scrolling } from '#/ui/motion';
import { scrollBoxOf } from '#/ui/scroll-box';
import { Tabs } from '#/ui/tabs/tabs';
import { t, translate } from '#/ui/texts';
import { layout } from '#/ui/width';

import type { CategoryModelItem } from './provider-details-controller';

/** Smallest visible height of a section, in px, at which its tab stays selected. */
const stillInSight = 256;

/** Services of a provider by sub-category, below tabs that scroll to a section and follow the scrolling. */
export const ProviderServiceSections = observer(function ProviderServiceSections({
  items,
  provider,
}: {
  items: readonly CategoryModelItem[];
  provider: ProviderData;
}) {
  const list = useRef<HTMLDivElement>(null);
  const [chosen, setChosen] = useState(items[0]?.id ?? '');
  /**
   * Whether a tab was tapped. This tab stays selected until the user scrolls, even if its section can't reach
   * the top.
   */
  const isTapped = useRef(false);

  const follow = useEffectEvent((box: Element) => {
    if (isTapped.current) return;
    const top = box.getBoundingClientRect().top;
    const sections = [...(list.current?.children ?? [])];
    const place = sections.findIndex(
      (section) => section.getBoundingClientRect().bottom >= top + stillInSight,
    );
    const item = items[place < 0 ? items.length - 1 : place];
    if (item) setChosen(item.id);
  });
  useEffect(() => {
    const box = list.current && scrollBoxOf(list.current);
    if (!box) return undefined;
    const end = new AbortController();
    const heard = { signal: end.signal, passive: true };
    box.addEventListener('scroll', () => follow(box), heard);
    const forget = () => {
      isTapped.current = false;
    };
    for (const act of ['wheel', 'pointerdown', 'keydown']) box.addEventListener(act, forget, heard);
    return () => end.abort();
  }, []);

  const goTo = (id: string) => {
    setChosen(id);
    isTapped.current = true;
    const sections = [...(list.current?.querySelectorAll<HTMLElement>(':scope > section') ?? [])];
    // Draw all sections first: those that were never visible would change their height during the scrolling.
    for (const { style } of sections) style.setProperty('content-visibility', 'visible');
    sections[items.findIndex((item) => item.id === id)]?.scrollIntoView({
      behavior: scrolling(),
      block: 'start',
    });
  };

  const ServiceCard = layout.isPhone ? ServiceWidgetHorizontal : ServiceWidgetVertical;
  return (
    <section>
      {items.length > 1 && (
        <Tabs
          label={t('mv_provider_services_offered')}
          tabs={items.map(({ id, title }) => ({ value: id, label: translate(title) }))}
          value={chosen}
          onChange={goTo}
          className="bg-card max-tablet:-mx-4 tablet:rounded-t-xl desktop:top-18 sticky! top-[calc(56px+var(--safe-top))] z-4"
        />
      )}
      <div ref={list}>
        {items.map(({ id, title, serviceList }) => (
          <section
            key={id}
            // When a tab scrolls to this section, leave room for the tabs above it. The page's own scroll
            // padding already leaves room for the page's bars.
            className="desktop:scroll-mt-12 scroll-mt-[calc(30px+var(--safe-top))] pt-5 pb-2 [contain-intrinsic-size:auto_500px] [content-visibility:auto]"
          >
            <h3 className="text-extra-large mb-3 flex items-center gap-1.5 font-bold wrap-anywhere">
              {title === 'popular' && <Flame size={22} aria-hidden className="text-warning fill-current" />}
              {translate(title)}
            </h3>
            <div className="desktop:grid-cols-5 tablet:grid-cols-3 tablet:gap-4 grid gap-3">
              {serviceList.map((service) => (
                <ServiceCard key={service.id} service={service} provider={provider} />
              ))}
            </div>
          </section>
        ))}
      </div>
    </section>
  );
});
