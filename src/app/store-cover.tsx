// Covers the app while its records are not at hand: one tab has them at a time, so that no change is lost between two.
import { useAtomValue } from 'jotai';
import { Dialog } from 'react-aria-components/Dialog';
import { Modal, ModalOverlay } from 'react-aria-components/Modal';
import { words } from '#core/model/words.ts';
import { useTexts } from '#core/state/language.ts';
import { storeOwnershipProvider, takeStoreHere } from '#core/storage/index.ts';
import { EmptyStateView, type EmptyStateViewProps } from '#core/ui/messages/state-panels.tsx';

/**
 * Follows the ownership state of the local store and lays a message over the whole screen for two
 * of its values. With 'elsewhere' the button calls takeStoreHere; with 'failed' it reloads the
 * page. For any other value nothing is rendered. Neither button closes the cover itself: it goes
 * when the ownership changes or the page starts anew.
 */
export function StoreCover() {
  const t = useTexts();
  const ownership = useAtomValue(storeOwnershipProvider);
  if (ownership === 'elsewhere') {
    return (
      <Cover
        icon="tab"
        title={t('وارنو در برگه‌ی دیگری باز است', 'Varnu is open in another tab', 'وارنو مفتوح في علامة تبويب أخرى')}
        message={t(
          'برای این‌که چیزی گم نشود، هر بار فقط در یک برگه کار می‌کند.',
          'It works in one tab at a time, so that nothing gets lost.',
          'يعمل في علامة تبويب واحدة في كل مرة كي لا يضيع شيء.',
        )}
        actionLabel={t('ادامه در اینجا', 'Use here', 'المتابعة هنا')}
        onAction={takeStoreHere}
      />
    );
  }
  // A reload runs the whole start-up again, and that opens the store anew for whoever is signed
  // in.
  if (ownership === 'failed') {
    return (
      <Cover
        icon="storage"
        title={t('حافظه‌ی برنامه باز نشد', 'The app’s storage could not be opened', 'تعذّر فتح ذاكرة التطبيق')}
        message={t(
          'شاید مرورگر در حالت خصوصی است یا جای خالی دستگاه تمام شده است.',
          'The browser may be in private mode, or the device may be out of space.',
          'قد يكون المتصفح في الوضع الخاص أو امتلأت مساحة الجهاز.',
        )}
        actionLabel={t(...words.retry)}
        onAction={() => location.reload()}
      />
    );
  }
}

/**
 * isOpen is fixed and no close handler is given, so Escape and a press outside leave the cover
 * standing; it goes only when StoreCover no longer renders it.
 */
const Cover = (props: EmptyStateViewProps) => (
  <ModalOverlay isOpen isKeyboardDismissDisabled className="fixed inset-0 z-80 bg-background">
    <Modal className="h-full">
      <Dialog aria-label={props.title} className="h-full outline-none">
        <EmptyStateView {...props} />
      </Dialog>
    </Modal>
  </ModalOverlay>
);
