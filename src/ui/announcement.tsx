import { useEffect, useState } from 'react';

/** Long enough to be heard. Whoever goes on through the page by swipes would find old news there. */
const shortTime = 5000;

interface SaidProps {
  /** Whatever is another one when there is news. What a page begins with is none. */
  of: string | undefined;
  /** What a screen reader says then, once. It may depend on what was there before. */
  children: string | ((before: string) => string);
}

/** For what changes on a page by itself. */
export function Announcement({ of, children: text }: SaidProps) {
  const [news, setNews] = useState({ of, text: '' });
  if (of !== news.of) {
    const isNew = news.of !== undefined && of !== undefined;
    setNews({ of, text: isNew ? (typeof text === 'string' ? text : text(news.of ?? '')) : '' });
  }
  useEffect(() => {
    if (!news.text) return undefined;
    const timer = setTimeout(() => setNews({ ...news, text: '' }), shortTime);
    return () => clearTimeout(timer);
  }, [news]);
  return (
    <output className="sr-only">
      {/* Another element each time, or the same words would not be said again. */}
      <span key={news.of}>{news.text}</span>
    </output>
  );
}
