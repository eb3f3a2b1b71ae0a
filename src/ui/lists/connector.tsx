interface ConnectorProps {
  /** Whether the connecting line bends towards the text beside its end. */
  turns?: boolean;
  className?: string;
}

/**
 * A dashed vertical line, such as between a review and the reply to it. It is as high as its row, unless
 * `className` sets a height.
 */
export const Connector = ({ turns = false, className = '' }: ConnectorProps) => (
  <span
    aria-hidden
    className={`border-hint/50 w-4 shrink-0 border-s-2 border-dashed ${turns ? 'rounded-es-xl border-b-2' : ''} ${className}`}
  />
);
