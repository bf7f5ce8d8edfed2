// Every text message that the server sent, and whether it arrived.
import { useState } from 'react';
import { textOf } from '#core/model/json.ts';
import { dataOrThrow } from '#core/network/index.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { showErrorToast, showToast } from '#core/ui/messages/toast.tsx';
import { type StaffTable, TablePage } from '../../common/index.ts';
import { checkOne, checkRecent } from '../store/messages.ts';
import { results } from './results.ts';

/** The one carrier that can be asked about a single message. */
const answering = 'smsir';

/**
 * Adds to the shared table a button under a message. It appears only if the message went through
 * the answering carrier, has an id to ask about and isn't delivered yet; a failed or undelivered
 * message can still be asked about.
 */
const table: StaffTable = {
  ...results,
  below: ({ id, driverName, status }, renew) =>
    driverName === answering && textOf(id) && status !== 'delivered' ? (
      <CheckButton id={textOf(id)} onChecked={renew} />
    ) : null,
};

export function ResultsScreen() {
  const t = useTexts();
  // Serves as the `key` of the table page: a new number makes React drop the old page with its
  // state and mount a fresh one.
  const [checks, setChecks] = useState(0);
  const [isChecking, setChecking] = useState(false);
  const check = async () => {
    // The action is only highlighted during a check, not disabled, so a further press is dropped
    // here.
    if (isChecking) return;
    setChecking(true);
    const answer = await checkRecent();
    // Comes before the look at `answer.ok`, so a check that was refused can be tried again.
    setChecking(false);
    if (!answer.ok) return showErrorToast(answer.error);
    const { checked, delivered, undelivered, pending } = answer.value;
    showToast({
      kind: 'success',
      icon: 'fact_check',
      title: t(
        `${checked} بررسی شد: ${delivered} رسیده، ${undelivered} نرسیده، ${pending} در انتظار`,
        `${checked} checked: ${delivered} delivered, ${undelivered} undelivered, ${pending} pending`,
        `تم فحص ${checked}: ${delivered} سُلّمت، ${undelivered} لم تُسلَّم، ${pending} قيد الانتظار`,
      ),
    });
    // Reached only after a successful check; a failed one leaves the table and its state as they
    // were.
    setChecks(checks + 1);
  };
  return (
    <TablePage
      actions={[
        {
          icon: 'fact_check',
          label: t('بررسی وضعیت پیامک‌های اخیر', 'Check recent SMS status', 'فحص حالة الرسائل الأخيرة'),
          onPress: () => void check(),
          highlighted: isChecking,
        },
      ]}
      key={checks}
      table={table}
    />
  );
}

function CheckButton({ id, onChecked }: { id: string; onChecked: () => void }) {
  const t = useTexts();
  const [isChecking, setChecking] = useState(false);
  const check = async () => {
    setChecking(true);
    try {
      // If either call throws, the catch shows the error and `onChecked` is skipped, so the table
      // is renewed only after a successful check.
      dataOrThrow(await checkOne(id));
      onChecked();
    } catch (error) {
      showErrorToast(error);
    }
    // Runs after the catch as well, so a failed check doesn't leave the button loading.
    setChecking(false);
  };
  return (
    <div className="flex justify-end pt-6">
      <AppButton
        icon="sync"
        label={t('بررسی وضعیت', 'Check status', 'فحص الحالة')}
        loading={isChecking}
        onPress={() => void check()}
        size="sm"
        variant="outline"
      />
    </div>
  );
}
