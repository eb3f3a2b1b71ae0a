/** Text without a line break, such as an amount. It gets smaller if its `@container` is too narrow. */
export const WholeLine = ({ children }: { children: string }) => (
  <span className="whitespace-nowrap" style={{ fontSize: `min(1em, ${160 / children.length}cqi)` }}>
    {children}
  </span>
);
