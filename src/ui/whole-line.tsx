/** A sum that broke into two lines would read as two: it gets smaller where its `@container` is too narrow. */
export const WholeLine = ({ children }: { children: string }) => (
  <span className="whitespace-nowrap" style={{ fontSize: `min(1em, ${160 / children.length}cqi)` }}>
    {children}
  </span>
);
