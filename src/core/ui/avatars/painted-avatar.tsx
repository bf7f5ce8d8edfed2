// One of the app's own faces in a square of its own, for pickers and for whoever chose it.
import { PaintBox } from '../charts/paint-box.tsx';
import { scaled } from '../theme/scaled.ts';
import { paintAvatar } from './avatar-painter.ts';
import type { AvatarPreset } from './avatar-presets.ts';

export const PaintedAvatar = ({ avatar, size }: { avatar: AvatarPreset; size: number }) => (
  <div className="shrink-0" style={{ width: scaled(size) }}>
    <PaintBox height={size} paint={(drawing) => paintAvatar(drawing, size, avatar)} />
  </div>
);
