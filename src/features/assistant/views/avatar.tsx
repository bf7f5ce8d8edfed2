// The face of the assistant: soft colours that drift in a circle.
import type { CSSProperties } from 'react';
import { Icon } from '#core/ui/icons/icon.tsx';
import { colorOf } from '#core/ui/theme/palette.ts';
import './avatar.css';

/** Each goes round at a pace of its own. */
const lights = [
  ['info', 9],
  ['secondary', 7],
  ['primaryHover', 7.7],
] as const;

export const Avatar = () => (
  <span
    className="assistant-avatar relative grid size-84 place-items-center overflow-clip rounded-full bg-primary text-on-primary shadow-raised"
    data-avatar
  >
    {lights.map(([color, seconds]) => (
      <span
        aria-hidden
        className="absolute inset-0 rounded-full"
        key={color}
        style={
          {
            '--turn': `${seconds}s`,
            background: `radial-gradient(closest-side, ${colorOf(color)}, transparent)`,
          } as CSSProperties
        }
      />
    ))}
    <Icon className="relative" name="auto_awesome" size={36} />
  </span>
);
