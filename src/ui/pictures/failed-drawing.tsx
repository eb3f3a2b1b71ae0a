import { DrawingGround } from './drawing-ground';

/** Drawing of an unplugged cable. It is part of the app's code, so it shows without a network. */
export const FailedDrawing = () => (
  <svg
    viewBox="0 0 60 60"
    className="mb-2 h-36"
    fill="none"
    strokeLinecap="round"
    strokeLinejoin="round"
    aria-hidden
  >
    <DrawingGround />
    <g stroke="var(--accent)" strokeWidth={1.55}>
      <g transform="rotate(-24 30 30)" fill="var(--accent)" fillOpacity={0.2}>
        <path d="M25 24h-4a6 6 0 0 0 0 12h4ZM36.5 23.5h3.5a6.5 6.5 0 0 1 0 13h-3.5Z" />
        <path d="M25 27.5h4M25 32.5h4M15 30q-5 0-6 6M46.5 30q5 0 6-6" fill="none" />
      </g>
    </g>
    <path
      d="M28 17.5l1 3.2M23 20l2.4 2.4M33 17.5l-.6 3.2M32 42.5l-1-3.2M37 40l-2.4-2.4M27 42.5l.6-3.2"
      stroke="var(--secondary)"
      strokeWidth={1.5}
    />
  </svg>
);
