import type { Screen } from '#/ui/page';

import type { Feature } from './plan';

/** Wraps a page's screen, so that the page only opens if the provider's plan includes a feature. */
export const forPlan =
  <Values extends object>(feature: Feature, load: () => Promise<{ default: Screen<Values> }>) =>
  async () => {
    const [{ PlanGate }, { default: View }] = await Promise.all([import('./plan-gate'), load()]);
    const Guarded = (values: Values) => (
      <PlanGate feature={feature}>
        <View {...values} />
      </PlanGate>
    );
    return { default: Guarded };
  };
