/** A plug out of its socket. It travels with the app's code, so it shows when nothing else can be fetched. */
export const FailedDrawing = () => (
  <svg
    viewBox="0 0 60 60"
    className="mb-2 h-36"
    fill="none"
    strokeLinecap="round"
    strokeLinejoin="round"
    aria-hidden
  >
    <path
      d="M30 3C46 1 58 12 57 28C57 45 47 57 31 57C14 58 3 47 3 31C2 15 13 4 30 3Z"
      fill="var(--accent)"
      fillOpacity={0.12}
    />
    <g stroke="var(--accent)" strokeWidth={1.55}>
      <g transform="rotate(-24 30 30)" fill="var(--accent)" fillOpacity={0.2}>
        <path d="M25 24h-4a6 6 0 0 0 0 12h4ZM36.5 23.5h3.5a6.5 6.5 0 0 1 0 13h-3.5Z" />
        <path d="M25 27.5h4M25 32.5h4M15 30q-5 0-6 6M46.5 30q5 0 6-6" fill="none" />
      </g>
      <circle cx="19" cy="9" r="1.6" strokeWidth={1.1} />
      <circle cx="41" cy="52" r="0.4" strokeWidth={1.6} />
    </g>
    <g stroke="var(--secondary)">
      <path
        d="M28 17.5l1 3.2M23 20l2.4 2.4M33 17.5l-.6 3.2M32 42.5l-1-3.2M37 40l-2.4-2.4M27 42.5l.6-3.2"
        strokeWidth={1.5}
      />
      <path d="M7 15v4M5 17h4M51 43v4M49 45h4" strokeWidth={1.3} />
    </g>
  </svg>
);
