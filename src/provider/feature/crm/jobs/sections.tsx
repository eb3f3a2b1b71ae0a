import { ChevronRight, type LucideIcon } from 'lucide-react';
import { observer } from 'mobx-react-lite';
import { Fragment, type ReactNode } from 'react';

import { Spinner } from '#/ui/status/spinner';
import { useRun } from '#/ui/use-run';
import { layout } from '#/ui/width';

interface SectionsProps<Main extends string, Aside extends string> {
  main: Record<Main, ReactNode>;
  aside: Record<Aside, ReactNode>;
  /** Order of the sections in narrow windows, where they stand in one column. */
  order: readonly NoInfer<Main | Aside>[];
}

/** The sections of a job or an invoice, in two columns in wide windows. */
export const Sections = observer(function Sections<Main extends string, Aside extends string>({
  main,
  aside,
  order,
}: SectionsProps<Main, Aside>) {
  const parts: Record<string, ReactNode> = { ...main, ...aside };
  const inOrder = (names: Record<string, ReactNode>) =>
    order.filter((name) => name in names).map((name) => <Fragment key={name}>{parts[name]}</Fragment>);
  if (!layout.isDesktop) {
    return <div className="mx-auto flex w-full max-w-[720px] flex-col gap-3">{inOrder(parts)}</div>;
  }
  return (
    <div className="grid grid-cols-[1fr_400px] items-start gap-4">
      <div className="flex min-w-0 flex-col gap-4">{inOrder(main)}</div>
      <div className="flex min-w-0 flex-col gap-4">{inOrder(aside)}</div>
    </div>
  );
}) as <Main extends string, Aside extends string>(props: SectionsProps<Main, Aside>) => ReactNode;

export const Section = ({ title, children }: { title: string; children: ReactNode }) => (
  <section className="card flex flex-col gap-3 p-4">
    <h2 className="text-large font-bold">{title}</h2>
    {children}
  </section>
);

interface SectionButtonProps {
  icon: LucideIcon;
  /** Label that says what a tap does, such as "Change". Without a label, an arrow shows that a page opens. */
  action?: string;
  onClick: () => unknown;
  children: ReactNode;
}

/** Button that takes up a whole section, such as the one to change the job's serviceman. */
export const SectionButton = observer(function SectionButton({
  icon: Icon,
  action,
  onClick,
  children,
}: SectionButtonProps) {
  const [busy, run] = useRun();
  return (
    <button
      type="button"
      aria-busy={busy}
      onClick={() => run(onClick)}
      className="hover:bg-hover -mx-2 -my-2 flex min-h-12 items-center gap-3.5 rounded-lg px-2 py-1 text-start"
    >
      <Icon size={21} strokeWidth={1.7} aria-hidden className="text-accent shrink-0" />
      <span className="min-w-0 flex-1 wrap-anywhere">{children}</span>
      {busy ? (
        <Spinner size={18} />
      ) : action ? (
        <span className="text-brand shrink-0 font-medium">{action}</span>
      ) : (
        <ChevronRight size={18} aria-hidden className="text-hint/70 shrink-0" />
      )}
    </button>
  );
});
