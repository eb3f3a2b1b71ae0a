import { ChevronDown, CircleMinus, CirclePlus } from 'lucide-react';
import { type ReactNode, useId, useState } from 'react';

interface ExpandableProps {
  title: ReactNode;
  children: ReactNode;
  /** Icon that shows that the heading can be opened. */
  sign?: 'arrow' | 'plus';
  className?: string;
}

/** A heading that shows and hides the content below it. */
export function Expandable({ title, children, sign = 'arrow', className = '' }: ExpandableProps) {
  const id = useId();
  const [isOpen, setIsOpen] = useState(false);
  // The content is rendered when it is first opened. It then stays, so that closing can be animated.
  const [built, setBuilt] = useState(false);
  const Sign = isOpen ? CircleMinus : CirclePlus;
  return (
    <div className={className}>
      <button
        type="button"
        aria-expanded={isOpen}
        aria-controls={id}
        onClick={() => {
          setBuilt(true);
          setIsOpen(!isOpen);
        }}
        className="flex min-h-12 w-full items-center gap-3 rounded-lg py-2 text-start"
      >
        {sign === 'plus' && <Sign size={20} className="text-hint shrink-0" aria-hidden />}
        <span className="min-w-0 flex-1">{title}</span>
        {sign === 'arrow' && (
          <ChevronDown
            size={20}
            aria-hidden
            className={`text-hint shrink-0 transition-transform ${isOpen ? 'rotate-180' : ''}`}
          />
        )}
      </button>
      <div
        id={id}
        inert={!isOpen}
        className={`grid transition-[grid-template-rows] duration-200 ${isOpen ? 'grid-rows-[1fr]' : 'grid-rows-[0fr]'}`}
      >
        <div className="min-h-0 overflow-hidden">{built && <div className="pb-3">{children}</div>}</div>
      </div>
    </div>
  );
}
