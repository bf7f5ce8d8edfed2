// The rows of the account picker: an account, and the way to a new one.
import { Button } from 'react-aria-components/Button';
import type { HesabBanki } from '#core/model/records/hesab-banki.ts';
import { useTexts } from '#core/state/language.ts';
import { AppCard } from '#core/ui/app-card.tsx';
import { Icon } from '#core/ui/icon.tsx';
import { useLongPress } from '#core/ui/long-press.ts';
import { detectBank } from '../logic/banks.ts';
import { cardTail } from '../logic/card-number.ts';
import { BankLogo } from './bank-logo.tsx';

/**
 * The row holds no state of its own: the caller decides which account is selected and what a press
 * does.
 */
export interface AccountPickerRowProps {
  account: HesabBanki;
  /**
   * Changes the look in three places: the card's selected flag, its variant, and the mark at the
   * end, which is a check instead of a chevron.
   */
  selected: boolean;
  onPress: () => void;
  /** Opens what else can be done with the account. */
  onMore?: () => void;
}

/**
 * The same onMore is reached in two ways, by a long press anywhere on the row and by the ⋮ button.
 * Leaving it out removes the button, and the row then only serves to choose. The long press
 * handlers sit on a wrapper around the card, apart from the card's own onPress.
 */
export function AccountPickerRow({ account, selected, onPress, onMore }: AccountPickerRowProps) {
  const t = useTexts();
  // Called even when onMore is undefined, because a hook must run on every render; the condition
  // belongs inside it, not around it.
  const longPress = useLongPress(onMore);
  // When there is no tail, the second line is left out and the name stands alone. The bdi element
  // keeps its digits running left to right within Persian or Arabic text.
  const tail = cardTail(account.shomareCard);
  return (
    <div {...longPress}>
      <AppCard
        onPress={onPress}
        padding="px-12 py-10"
        raised={false}
        selected={selected}
        variant={selected ? 'primary' : 'soft'}
      >
        <div className="flex items-center gap-12">
          <BankLogo bank={detectBank(account.bank)} size={28} />
          <span className="min-w-0 grow">
            <span className="line-clamp-2 text-body-large font-semibold">{account.name}</span>
            {tail && (
              <span className="block text-caption text-text-muted">
                <bdi dir="ltr">{tail}</bdi>
              </span>
            )}
          </span>
          {onMore && (
            <Button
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
        </div>
      </AppCard>
    </div>
  );
}

/**
 * Checks no permission and opens nothing itself. Whoever renders it has to decide whether the
 * person may create an account, and what a press does.
 */
export function NewAccountTile({ onPress }: { onPress: () => void }) {
  const t = useTexts();
  return (
    <Button
      className="flex w-full items-center gap-12 rounded-16 border border-primary/35 bg-primary-soft px-12 py-10 text-start"
      onPress={onPress}
    >
      <span className="grid size-32 shrink-0 place-items-center rounded-full bg-primary/12 text-primary">
        <Icon name="add" size={20} />
      </span>
      <span className="text-body-large font-semibold text-primary-hover">
        {t('حساب جدید', 'New account', 'حساب جديد')}
      </span>
    </Button>
  );
}
