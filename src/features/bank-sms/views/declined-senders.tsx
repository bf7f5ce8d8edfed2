// The numbers that write like a bank and that the person does not want to hear of.
import { useAtomValue } from 'jotai';
import { Button } from 'react-aria-components/Button';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { showAppSheet } from '#core/ui/messages/sheets.ts';
import { declinedSendersProvider, undoDeclineSender } from '../store/marks.ts';

/**
 * The entry appears once there is something to undo, so the page around it can place it without a
 * condition. The list itself opens in a sheet, and both read the same provider.
 */
export function DeclinedSenders() {
  const t = useTexts();
  // Hooks have to run in the same order on every render, so the count is read before the early
  // return below.
  const count = useAtomValue(declinedSendersProvider).size;
  // Returns nothing at all instead of an empty row, so no “0 senders” is ever shown.
  if (count === 0) return null;
  return (
    <Button
      className="flex w-full items-center gap-12 rounded-8 py-6 text-start"
      onPress={() => void showAppSheet<void>(() => <DeclinedSendersSheet />)}
    >
      <span className="whole-words">
        <span className="block text-body-large font-semibold">
          {t('سرشماره‌های ردشده', 'Declined senders', 'المرسلون المتجاهَلون')}
        </span>
        <span className="block text-caption opacity-70">
          {t(
            `${count} سرشماره که همیشه رد کرده‌ای`,
            `${count} senders you’ve always declined`,
            `أرقام تتجاهلها دائمًا: ${count}`,
          )}
        </span>
      </span>
      <Icon className="text-icon-muted" name="chevron_right" size={20} />
    </Button>
  );
}

/**
 * Reads the provider itself instead of taking a list from the button. A list passed in would be
 * frozen at the moment of opening, whereas this one loses its row as soon as a restored address
 * leaves the provider.
 */
function DeclinedSendersSheet() {
  const t = useTexts();
  // A collection that is spread into an array for drawing. Each address serves as the key and is
  // handed unchanged to undoDeclineSender, so it must not be reformatted for display first.
  const declined = useAtomValue(declinedSendersProvider);
  return (
    <AppSheetFrame title={t('سرشماره‌های ردشده', 'Declined senders', 'المرسلون المتجاهَلون')}>
      <ul className="flex flex-col gap-4">
        {[...declined].map((address) => (
          <li className="flex min-h-44 items-center gap-12" key={address}>
            <bdi className="whole-words text-body font-semibold" dir="ltr">
              {address}
            </bdi>
            <AppButton
              label={t('برگردان', 'Restore', 'استعادة')}
              onPress={() => undoDeclineSender(address)}
              size="sm"
              variant="light"
            />
          </li>
        ))}
      </ul>
    </AppSheetFrame>
  );
}
