import './html.css';
import purify from 'dompurify';
import { useMemo } from 'react';

import { safeLink } from '#/platform/links';

const words = (text: string) => text.split(' ');

const tags = words(
  'h1 h2 h3 h4 h5 h6 p div span section article br hr b strong i em u s del ins mark small sub sup blockquote pre ' +
    'code ul ol li dl dt dd a img figure figcaption table caption thead tbody tfoot tr th td',
);
const attributes = words('href src alt title dir lang start colspan rowspan target rel');

// Makes links open outside the app, without telling the other site where the user comes from.
purify.addHook('afterSanitizeAttributes', (element) => {
  if (element.tagName !== 'A') return;
  const link = safeLink(element.getAttribute('href') ?? '');
  if (link) element.setAttribute('href', link);
  element.setAttribute('target', '_blank');
  element.setAttribute('rel', 'noopener noreferrer');
});

/** Removes everything from the HTML that could affect the app, such as scripts and styles. */
const clean = (html: string) =>
  purify.sanitize(html, {
    ALLOWED_TAGS: tags,
    ALLOWED_ATTR: attributes,
    ALLOW_ARIA_ATTR: false,
    ALLOW_DATA_ATTR: false,
    ALLOWED_URI_REGEXP: /^(https?|mailto|tel):/i,
  });

/** Renumbers the headings so that they start at level 2 without gaps: level 1 is the title of the app's page. */
function belowTitle(html: string) {
  const levels = [...new Set(html.match(/(?<=<h)[1-6]/g))].toSorted();
  return html.replace(/(?<=<\/?h)[1-6]/g, (level) => String(Math.min(6, levels.indexOf(level) + 2)));
}

interface HtmlProps {
  children: string;
  className?: string;
}

/** Text that Morvane's office has written as HTML. */
export function Html({ children, className = '' }: HtmlProps) {
  const content = useMemo(() => ({ __html: belowTitle(clean(children)) }), [children]);
  // oxlint-disable-next-line react/no-danger
  return <div className={`html ${className}`} dangerouslySetInnerHTML={content} />;
}
