// The wall behind sign-in: eight-pointed stars that touch, and the crosses they leave between them.
import './sign-in-background.css';

const side = 96;
const half = side / 2;

/** Two squares laid over each other make the star; its inner corners lie where their sides cross. */
const star = Array.from({ length: 16 }, (_, corner) => {
  const reach = corner % 2 === 0 ? half : (half * Math.SQRT1_2) / Math.cos(Math.PI / 8);
  const angle = (corner * Math.PI) / 8;
  return `${(half + reach * Math.cos(angle)).toFixed(2)},${(half + reach * Math.sin(angle)).toFixed(2)}`;
}).join(' ');

export function SignInBackground() {
  return (
    <div aria-hidden="true" className="sign-in-light fixed inset-0 -z-10 overflow-clip">
      <svg aria-hidden="true" className="sign-in-tiles size-full text-primary">
        <defs>
          <pattern height={side} id="sign-in-star" patternUnits="userSpaceOnUse" width={side} x="50%">
            <polygon className="fill-current/5 stroke-current/25" points={star} strokeWidth="1" />
            <circle className="fill-current/10" cx={half} cy={half} r="9" />
          </pattern>
        </defs>
        <rect fill="url(#sign-in-star)" height="100%" width="100%" />
      </svg>
    </div>
  );
}
