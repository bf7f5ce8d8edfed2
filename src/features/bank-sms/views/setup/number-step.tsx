// Which number writes for the account: typed, or chosen among those who wrote to this phone.
import { useSetAtom } from 'jotai';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppTextField } from '#core/ui/fields/app-text-field.tsx';
import { useSaving } from '#core/ui/messages/use-saving.ts';
import { FlowQuestion } from '#core/ui/pages/flow-pages.tsx';
import { PartHeading } from '#core/ui/pages/headings.tsx';
import { areSameSender } from '../../logic/senders.ts';
import { declinedLinksProvider } from '../../store/accounts.ts';
import { checkSenders, type SenderCheck } from '../../store/sender-check.ts';
import { RecentSenderRow } from '../senders/recent-sender-row.tsx';
import { useRecentSenders } from '../senders/use-recent-senders.ts';
import { useTakenNumber } from '../senders/use-taken-number.ts';
import { checkConnectionText, noneFoundText, senderText } from '../texts.ts';
import { leaveFlow } from './flow-screen.tsx';
import { useLikelySender } from './use-likely-sender.ts';
import { useLink } from './use-link.ts';

/**
 * The step keeps no copy of the number. Each edit goes out through onChanged and comes back as
 * number, so the parent must store it or the field will not follow what is entered.
 */
export interface NumberStepProps {
  accountId: string;
  name: string;
  /** Undefined until the person has entered or confirmed one. */
  number: string | undefined;
  /**
   * Gets the text of the field as it stands, the address of a tapped row, or the trimmed number
   * when a check starts.
   */
  onChanged: (number: string) => void;
  onChecked: (found: SenderCheck) => void;
}

/**
 * Cuts the list after the filter has run, so a sender beyond the thirtieth can still be reached by
 * typing part of its address.
 */
const mostShown = 30;

export function NumberStep({ accountId, name, number: entered, onChanged, onChecked }: NumberStepProps) {
  const t = useTexts();
  const senders = useRecentSenders();
  const likely = useLikelySender(accountId, senders);
  // Only undefined lets the suggestion in. An emptied field is '' and stays empty; with || the
  // suggested number would jump back in as soon as the last character was deleted.
  const typed = entered ?? likely ?? '';
  const decline = useSetAtom(declinedLinksProvider);
  const { busy, save } = useSaving();
  // Comparing and saving use the trimmed number, while the field goes on showing the text with its
  // spaces.
  const number = typed.trim();
  const { known, link } = useLink(accountId, number);
  const { taken, shared } = useTakenNumber(number, accountId, known?.id);
  // A taken number blocks the check. A shared one is only told below the field and blocks nothing.
  const isReady = number !== '' && !taken;
  // The field can submit as well as the button, so the conditions are tested here again. The
  // number is handed to the parent first: one that was merely suggested would otherwise stay
  // undefined there, and the suggestion vanishes once saving puts the number among the known
  // senders.
  const check = () => {
    if (!isReady || busy) return;
    onChanged(number);
    // With no messages the && stops before link, so nothing is saved here and ResultStep offers
    // that choice. With one or more, the link is written as part of the save.
    const found = checkSenders([{ sender: number, accountId }]);
    // Messages that tell of money leave no doubt.
    void save(
      async () => found.messages.length > 0 && (await link()),
      () => onChecked(found),
    );
  };
  // An empty number matches each address, so the whole list shows until something is entered. Case
  // is ignored: 'bank' finds 'MyBank'.
  const shown = senders
    .filter(({ address }) => address.toLowerCase().includes(number.toLowerCase()))
    .slice(0, mostShown);
  return (
    <FlowQuestion
      body={t(
        'شماره را بنویس یا از پیامک‌های گوشی انتخابش کن.',
        'Type the number or pick it from your phone’s messages.',
        'اكتب الرقم أو اختره من رسائل الهاتف.',
      )}
      busy={busy}
      icon="sms"
      scene={{ name: 'unknownSenders', share: 0.2 }}
      isReady={isReady}
      label={checkConnectionText(t)}
      labelIcon="wifi_tethering"
      onAnswer={check}
      title={t(
        `پیامک‌های «${name}» از کدام شماره می‌آید؟`,
        `Which number sends “${name}” SMS?`,
        `من أي رقم تصل رسائل «${name}»؟`,
      )}
    >
      <AppTextField
        errorText={taken}
        helperText={shared}
        label={senderText(t)}
        onChanged={onChanged}
        onSubmitted={check}
        prefixIcon="sms"
        textDirection="ltr"
        value={typed}
      />
      <PartHeading level={2}>{t('از پیامک‌های گوشی', 'From your phone’s messages', 'من رسائل الهاتف')}</PartHeading>
      <ul className="flex flex-col gap-8">
        {shown.map((sender) => (
          <li key={sender.address}>
            <RecentSenderRow
              onPress={() => onChanged(sender.address)}
              selected={areSameSender(sender.address, number)}
              sender={sender}
            />
          </li>
        ))}
      </ul>
      {shown.length === 0 && <p className="text-center text-caption opacity-80">{noneFoundText(t)}</p>}
      <AppButton
        disabled={busy}
        fullWidth
        label={t('این حساب پیامک بانکی نداره', 'This account doesn’t get bank SMS', 'هذا الحساب لا يستقبل رسائل البنك')}
        onPress={() => {
          // Marks the account as declined before leaving, without saving any link for it.
          decline(accountId);
          leaveFlow();
        }}
        variant="ghost"
      />
    </FlowQuestion>
  );
}
