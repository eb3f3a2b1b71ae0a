interface ConnectorProps {
  /** Ends at what stands beside it, not below. */
  turns?: boolean;
  className?: string;
}

/** A dashed line from one thing to what belongs to it. As high as its row, or as its class says. */
export const Connector = ({ turns = false, className = '' }: ConnectorProps) => (
  <span
    aria-hidden
    className={`border-hint/50 w-4 shrink-0 border-s-2 border-dashed ${turns ? 'rounded-es-xl border-b-2' : ''} ${className}`}
  />
);
