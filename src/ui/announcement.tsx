import { useEffect, useState } from 'react';

/**
 * Time in ms until the text is removed. Otherwise users who read the page element by element would find old
 * news.
 */
const removeAfter = 5000;

interface SaidProps {
  /**
   * Value to watch. When it changes, screen readers say the text. The first value doesn't count as a change.
   */
  of: string | undefined;
  /** Text for the screen reader. A function gets the previous value of `of`. */
  children: string | ((before: string) => string);
}

/** Makes screen readers say that something on the page has changed without a tap. */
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
      {/* A new element each time: screen readers don't repeat a text in the same element. */}
      <span key={news.of}>{news.text}</span>
    </output>
  );
}
