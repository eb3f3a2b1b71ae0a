/*
 * Draws a numbered list from a fixed table of text keys, looking the texts up on each render.
 */
import { observer } from 'mobx-react-lite';

import { digits, t } from '#/ui/texts';

/**
 * Each pair holds the title key, then the body key. The position gives the number: index 0 shows
 * as "01". A tenth pair would show "010", because the zero is fixed. Titles must differ, since
 * they are also the React keys.
 */
const steps = [
  ['mv_home_step1_title', 'mv_home_step1_body'],
  ['mv_home_step2_title', 'mv_home_step2_body'],
  ['mv_home_step3_title', 'mv_home_step3_body'],
] as const;

/** Section that explains booking to new customers in three steps. */
export const MvHowItWorks = observer(function MvHowItWorks() {
  return (
    <section className="bg-accent/10 mx-4 mt-8 rounded-2xl p-5">
      <h2 className="text-extra-large font-bold">{t('mv_home_how_title')}</h2>
      <ol className="tablet:grid-cols-3 mt-4 grid gap-4">
        {steps.map(([title, body], index) => (
          <li key={title} className="flex gap-2">
            <span aria-hidden className="w-12 shrink-0 text-[1.75rem] leading-none font-bold opacity-18">
              {digits(`0${index + 1}`)}
            </span>
            <div>
              <h3 className="font-bold">{t(title)}</h3>
              <p className="text-hint">{t(body)}</p>
            </div>
          </li>
        ))}
      </ol>
    </section>
  );
});
