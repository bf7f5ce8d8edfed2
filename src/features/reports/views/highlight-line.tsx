// One thing about a month that is worth a line; a tap leads to its reasons.
import type { ReactNode } from 'react';
import { Button } from 'react-aria-components/Button';
import { IconTile } from '#core/ui/cards/icon-tile.tsx';
import type { IconName } from '#core/ui/icons/icon.tsx';
import { colorOf, readableColorOf, tintOf } from '#core/ui/theme/palette.ts';

/**
 * Draws a line with an icon, a title, a text and perhaps a figure, tinted by its tone. The same
 * content goes into a button or a plain paragraph, depending on whether there is something to do
 * on a tap.
 */
export interface HighlightLineProps {
  tone: 'danger' | 'success' | 'warning' | 'primary' | 'neutral';
  icon: IconName;
  /** Takes the place of the icon. */
  leading?: ReactNode;
  title: string;
  text: string;
  /** Stands at the end. */
  figure?: string;
  onPress?: () => void;
}

export function HighlightLine({ tone, icon, leading, title, text, figure, onPress }: HighlightLineProps) {
  const color = readableColorOf(tone);
  const look = 'flex w-full flex-wrap items-center gap-x-12 rounded-16 px-12 py-10 text-start';
  const style = { background: tintOf(colorOf(tone), 10) };
  // Built once for both forms below, so they cannot drift apart. The figure is in a bdi element,
  // which keeps its digits and signs in order within a line of the other writing direction.
  const content = (
    <>
      {leading ?? <IconTile color={colorOf(tone)} icon={icon} size={36} />}
      <span className="min-w-0 flex-1 basis-[6rem]">
        <span className="block text-body font-bold">{title}</span>
        <span className="block text-caption text-text-secondary">{text}</span>
      </span>
      {figure && (
        <bdi className="ms-auto text-body font-bold" style={{ color }}>
          {figure}
        </bdi>
      )}
    </>
  );
  // Without a handler it is no button, so keyboard and screen reader users do not meet a control
  // that does nothing.
  return onPress ? (
    <Button className={`${look} data-pressed:opacity-80`} onPress={onPress} style={style}>
      {content}
    </Button>
  ) : (
    <p className={look} style={style}>
      {content}
    </p>
  );
}
