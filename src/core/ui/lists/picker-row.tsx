// The rows of sheets in which a person picks a record: the record itself, and the way to a new one.
import { type ReactNode, useId } from 'react';
import { Button } from 'react-aria-components/Button';
import { useTexts } from '#core/state/language.ts';
import { useLongPress } from '../buttons/long-press.ts';
import { AppCard } from '../cards/app-card.tsx';
import { Icon } from '../icons/icon.tsx';
import { tick } from '../theme/motion.ts';

export interface PickerRowProps {
  leading: ReactNode;
  title: string;
  /** Digits that read from left to right: of a card, of a phone. */
  digits?: string | null | undefined;
  /** Stands below the title. */
  detail?: ReactNode;
  /** Stands at the end of the row. */
  figure?: ReactNode;
  selected: boolean;
  onPress: () => void;
  /** Opens what else can be done with the record. */
  onMore?: (() => void) | undefined;
}

export function PickerRow({ leading, title, digits, detail, figure, selected, onPress, onMore }: PickerRowProps) {
  const t = useTexts();
  const longPress = useLongPress(onMore);
  const nameId = useId();
  const figureId = useId();
  return (
    <div {...longPress}>
      <AppCard
        labelledBy={`${nameId} ${figureId}`}
        onPress={onPress}
        padding="px-12 py-10"
        raised={false}
        selected={selected}
        variant={selected ? 'primary' : 'soft'}
      >
        <div className="flex items-center gap-x-12">
          {leading}
          <span className="whole-words basis-[min(7rem,55%)]" id={nameId}>
            <span className="line-clamp-2 text-body-large font-semibold">{title}</span>
            {digits && (
              <span className="block text-caption text-text-muted">
                <bdi dir="ltr">{digits}</bdi>
              </span>
            )}
            {detail}
          </span>
          <span className="contents" id={figureId}>
            {figure}
          </span>
          <span className="ms-auto flex items-center gap-x-12">
            {onMore && (
              <Button
                aria-describedby={nameId}
                aria-label={t('گزینه‌های بیشتر', 'More options', 'خيارات أخرى')}
                className="grid size-34 shrink-0 place-items-center rounded-full border border-border bg-surface text-text-faint"
                onPress={onMore}
              >
                <Icon name="more_vert" size={18} />
              </Button>
            )}
            {selected ? (
              <Icon className="text-primary" name="check_circle" size={22} />
            ) : (
              <Icon className="text-text-faint" name="chevron_right" size={20} />
            )}
          </span>
        </div>
      </AppCard>
    </div>
  );
}

export function NewRecordTile({ label, onPress }: { label: string; onPress: () => void }) {
  return (
    <Button
      className="flex w-full items-center gap-12 rounded-16 border border-primary/35 bg-primary-soft px-12 py-10 text-start"
      onPress={() => {
        tick();
        onPress();
      }}
    >
      <span className="grid size-32 shrink-0 place-items-center rounded-full bg-primary/12 text-primary">
        <Icon name="add" size={20} />
      </span>
      <span className="text-body-large font-semibold text-primary">{label}</span>
    </Button>
  );
}

/** Says that the rows have more to offer than being picked. */
export const PickerHint = ({ text }: { text: string }) => (
  <p className="flex items-center gap-6 pb-10 text-caption text-text-muted">
    <Icon name="touch_app" size={16} />
    {text}
  </p>
);
