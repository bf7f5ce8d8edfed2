// The way out of an open transaction that should not be there. It can be taken back, as everywhere.
import { useAtomValue } from 'jotai';
import { permissionSetProvider } from '#core/auth/index.ts';
import { words } from '#core/model/words.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { useCloseSheet } from '#core/ui/messages/sheets.ts';
import { readableColorOf } from '#core/ui/theme/palette.ts';
import { deleteTransactions } from '../../store/changes.ts';

export function DeleteTransaction({ id }: { id: string }) {
  const t = useTexts();
  const close = useCloseSheet();
  if (!useAtomValue(permissionSetProvider).allows('transaction_delete')) return null;
  const remove = () => {
    close();
    void deleteTransactions([id]);
  };
  return (
    <AppButton
      color={readableColorOf('danger')}
      icon="delete_outline"
      label={t(...words.delete)}
      onPress={remove}
      variant="ghost"
    />
  );
}
