/**
 * Amount that stays in one line, because two lines would look like two amounts. In a narrow `@container` it
 * shrinks.
 */
export const WholeLine = ({ children }: { children: string }) => (
  <span className="whitespace-nowrap" style={{ fontSize: `min(1em, ${160 / children.length}cqi)` }}>
    {children}
  </span>
);
