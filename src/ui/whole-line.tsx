/** An amount in one line, since two lines would read as two amounts. It shrinks in a narrow `@container`. */
export const WholeLine = ({ children }: { children: string }) => (
  <span className="whitespace-nowrap" style={{ fontSize: `min(1em, ${160 / children.length}cqi)` }}>
    {children}
  </span>
);
