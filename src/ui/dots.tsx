/** Shows which of several steps or slides is the current one. */
export function Dots({ count, current }: { count: number; current: number }) {
  return (
    <div aria-hidden className="mt-3 flex justify-center gap-1.5">
      {Array.from({ length: count }, (_, index) => (
        <span
          // oxlint-disable-next-line react/no-array-index-key
          key={index}
          className={`h-1.5 rounded-full transition-all duration-200 ${index === current ? 'bg-accent w-5' : 'bg-hint/30 w-1.5'}`}
        />
      ))}
    </div>
  );
}
