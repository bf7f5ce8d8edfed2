/*
 * Draws one icon and one sentence in a tinted strip. Background and text colour both derive from
 * the tone, so a caller chooses warning or success and passes finished text.
 */
import { Icon, type IconName } from '#core/ui/icons/icon.tsx';
import { colorOf, readableColorOf, tintOf } from '#core/ui/theme/palette.ts';

interface NoticeProps {
  icon: IconName;
  tone: 'warning' | 'success';
  text: string;
}

/** One sentence about the whole plan. */
export const Notice = ({ icon, tone, text }: NoticeProps) => (
  <p
    className="flex items-start gap-10 rounded-16 px-14 py-12 text-body font-semibold"
    style={{ background: tintOf(colorOf(tone)), color: readableColorOf(tone) }}
  >
    <Icon className="mt-2 shrink-0" name={icon} size={18} />
    {text}
  </p>
);
