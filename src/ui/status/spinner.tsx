/** Spinner. Screen readers skip it, so put a text beside it. */
export function Spinner({ size = 24, className = 'text-brand' }: { size?: number; className?: string }) {
  // The path is the quarter of the circle from the top (12, 2.5) to the right (21.5, 12), so its
  // radius must match `r`. A `className` replaces the default colour, which both strokes take
  // through `currentColor`.
  return (
    <svg
      viewBox="0 0 24 24"
      width={size}
      height={size}
      className={`animate-spin ${className}`}
      aria-hidden="true"
    >
      <circle
        cx="12"
        cy="12"
        r="9.5"
        fill="none"
        stroke="currentColor"
        strokeOpacity=".2"
        strokeWidth="2.5"
      />
      <path
        d="M12 2.5a9.5 9.5 0 0 1 9.5 9.5"
        fill="none"
        stroke="currentColor"
        strokeWidth="2.5"
        strokeLinecap="round"
      />
    </svg>
  );
}
