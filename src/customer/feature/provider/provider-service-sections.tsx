import { observer } from 'mobx-react-lite';
import { useEffect, useEffectEvent, useRef, useState } from 'react';

import { ServiceWidgetVertical } from '#/customer/feature/service/service-widget-vertical';
import type { ProviderData } from '#/shared/provider/provider-model';
import { scrolling } from '#/ui/motion';
import { scrollBoxOf } from '#/ui/scroll-box';
import { Tabs } from '#/ui/tabs';
import { t } from '#/ui/texts';

import type { CategoryModelItem } from './provider-details-controller';

/** A section counts while so much of it is below the top. */
const stillInSight = 256;

/** What a provider offers, kind by kind, below tabs that lead there and follow the scrolling. */
export const ProviderServiceSections = observer(function ProviderServiceSections({
  items,
  provider,
}: {
  items: readonly CategoryModelItem[];
  provider: ProviderData;
}) {
  const list = useRef<HTMLDivElement>(null);
  const [chosen, setChosen] = useState(items[0]?.id ?? '');
  /** A tap scrolls past others, which are not meant. */
  const jump = useRef<ReturnType<typeof setTimeout>>(undefined);

  const follow = useEffectEvent((box: Element) => {
    if (jump.current) return;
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
    const onScroll = () => follow(box);
    box.addEventListener('scroll', onScroll, { passive: true });
    return () => {
      box.removeEventListener('scroll', onScroll);
      clearTimeout(jump.current);
    };
  }, []);

  const goTo = (id: string) => {
    setChosen(id);
    clearTimeout(jump.current);
    jump.current = setTimeout(() => (jump.current = undefined), 700);
    const section = list.current?.children[items.findIndex((item) => item.id === id)];
    section?.scrollIntoView({ behavior: scrolling(), block: 'start' });
  };

  return (
    <section>
      {items.length > 1 && (
        <Tabs
          label={t('mv_provider_services_offered')}
          tabs={items.map(({ id, title }) => ({ value: id, label: title }))}
          value={chosen}
          onChange={goTo}
          className="bg-card tablet:rounded-t-xl desktop:top-18 sticky! top-[calc(56px+var(--safe-top))] z-4"
        />
      )}
      <div ref={list}>
        {items.map(({ id, title, serviceList }) => (
          <section
            key={id}
            // Below the tabs; the page itself leaves room for 72 px of bars.
            className="desktop:scroll-mt-12 scroll-mt-[calc(30px+var(--safe-top))] pt-5 pb-2 [contain-intrinsic-size:auto_500px] [content-visibility:auto]"
          >
            <h3 className="text-extra-large mb-3 font-bold">{title}</h3>
            <div className="desktop:grid-cols-5 tablet:grid-cols-3 tablet:gap-4 grid grid-cols-2 gap-3">
              {serviceList.map((service) => (
                <ServiceWidgetVertical key={service.id} service={service} provider={provider} />
              ))}
            </div>
          </section>
        ))}
      </div>
    </section>
  );
});
