import { useEffect, useState } from 'react';

/**
 * Time in ms after which an announced text is removed, so that screen readers don't find outdated texts on
 * the page.
 */
const removeAfter = 5000;

interface SaidProps {
  /**
   * Value to watch. When it changes, screen readers say the text. The first value doesn't count as a change.
   */
  of: string | undefined;
  /** Text that screen readers say. A function gets the value before the change. */
  children: string | ((before: string) => string);
}

/** Makes screen readers announce a change on the page, such as a booking's new status. */
export function Announcement({ of, children: text }: SaidProps) {
  const [news, setNews] = useState({ of, text: '' });
  if (of !== news.of) {
    const isNew = news.of !== undefined && of !== undefined;
    setNews({ of, text: isNew ? (typeof text === 'string' ? text : text(news.of ?? '')) : '' });
  }
  useEffect(() => {
    if (!news.text) return undefined;
    const timer = setTimeout(() => setNews({ ...news, text: '' }), removeAfter);
    return () => clearTimeout(timer);
  }, [news]);
  return (
    <output className="sr-only">
      {/* `key` makes a new element for each change: in the old one, an equal text isn't read out. */}
      <span key={news.of}>{news.text}</span>
    </output>
  );
}
