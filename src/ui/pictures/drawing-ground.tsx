/** Background that the app's drawings share, 60 units wide and high: a soft shape with dots and crosses. */
export const DrawingGround = () => (
  <>
    <path
      d="M30 3C46 1 58 12 57 28C57 45 47 57 31 57C14 58 3 47 3 31C2 15 13 4 30 3Z"
      fill="var(--accent)"
      fillOpacity={0.12}
    />
    <g stroke="var(--accent)">
      <circle cx="19" cy="9" r="1.6" strokeWidth={1.1} />
      <circle cx="41" cy="52" r="0.4" strokeWidth={1.6} />
    </g>
    <path d="M7 15v4M5 17h4M51 43v4M49 45h4" stroke="var(--secondary)" strokeWidth={1.3} />
  </>
);
