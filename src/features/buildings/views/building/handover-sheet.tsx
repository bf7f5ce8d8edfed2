// Hands a building over to one of those who own or rent a unit there.
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { localizedDigits } from '#core/model/format.ts';
import type { Building, ManagerCandidate } from '#core/model/records/building.ts';
import { useLanguage, useTexts } from '#core/state/language.ts';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { PersonAvatar } from '#core/ui/cards/person-avatar.tsx';
import { Icon } from '#core/ui/icons/icon.tsx';
import { BusySpinner } from '#core/ui/messages/busy-spinner.tsx';
import { AppSheetFrame } from '#core/ui/messages/sheet-frame.tsx';
import { useCloseSheet } from '#core/ui/messages/sheets.ts';
import { showErrorToast, showToast } from '#core/ui/messages/toast.tsx';
import { ownerText } from '../../logic/texts.ts';
import { candidatesOf } from '../../store/buildings.ts';
import { changeManager } from '../../store/changes.ts';
import { AnswerList } from '../section.tsx';

export function HandoverSheet({ building }: { building: Building }) {
  const t = useTexts();
  const close = useCloseSheet();
  // The userId of the candidate whose request is under way, undefined when there is none. It both
  // holds back further taps and tells which card shows the spinner.
  const [chosen, setChosen] = useState<string>();
  const { value, error } = useAtomValue(candidatesOf(building.id));

  // Asks the server first and closes the sheet only when that went well. After a failure the sheet
  // stays open with the error in a toast, and somebody can be chosen again.
  const handOver = async (userId: string) => {
    // While one change is under way, a tap on this or another card is ignored, so that a second
    // request does not compete with the first.
    if (chosen) return;
    setChosen(userId);
    try {
      await changeManager(building.id, userId);
      close();
      showToast({
        kind: 'success',
        icon: 'check',
        title: t('مدیرِ ساختمان تغییر کرد.', 'Building manager changed.', 'تم تغيير مدير المبنى.'),
      });
    } catch (thrown) {
      showErrorToast(thrown);
    }
    // Reached after success and after failure alike, as the catch does not throw again. Without
    // it, one failure would leave every card dead until the sheet is opened anew.
    setChosen(undefined);
  };
  // Each candidate gets its userId as id for the list. The `?.` keeps a missing answer undefined,
  // so it does not turn into an empty list and read as "no candidates".
  return (
    <AppSheetFrame title={t('تغییر مدیرِ ساختمان', 'Change building manager', 'تغيير مدير المبنى')}>
      <div className="flex flex-col gap-8">
        <AnswerList
          answer={{ value: value?.map((candidate) => ({ ...candidate, id: candidate.userId })), error }}
          empty={{
            title: t('نامزدی برای مدیریت یافت نشد.', 'No management candidates found.', 'لا يوجد مرشحون للإدارة.'),
          }}
          failed={t('خطا در دریافت نامزدها.', 'Failed to load candidates.', 'فشل تحميل المرشحين.')}
          row={(candidate) => (
            <CandidateCard
              candidate={candidate}
              isBusy={chosen === candidate.userId}
              isManager={building.managerUserId === candidate.userId}
              key={candidate.userId}
              onChosen={() => void handOver(candidate.userId)}
            />
          )}
          shown="all"
        />
      </div>
    </AppSheetFrame>
  );
}

interface CandidateCardProps {
  candidate: ManagerCandidate;
  isManager: boolean;
  isBusy: boolean;
  onChosen: () => void;
}

function CandidateCard({ candidate, isManager, isBusy, onChosen }: CandidateCardProps) {
  const { fullName, userId, source } = candidate;
  const t = useTexts();
  const language = useLanguage();
  // A source other than these two is shown as it came: 'owner' and 'resident' get a translated
  // word, while 'tenant' would appear as 'tenant'.
  const role = { owner: ownerText(t), resident: t('ساکن', 'Resident', 'ساكن') }[source] ?? source;
  // The present manager's card has no onPress, so the building cannot be handed to the one who has
  // it. The name is tested for a letter of any script: without one, as when userId stands in for
  // an empty name, the text is set left to right so that a number keeps its order in Persian and
  // Arabic.
  return (
    <AppCard onPress={isManager ? undefined : onChosen}>
      <span className="flex items-center gap-10">
        <PersonAvatar name={fullName} radius={16} />
        <span className="whole-words">
          <span className="block text-body font-bold">
            {/* Who has no name is called by their number. */}
            <bdi dir={/\p{L}/u.test(fullName) ? undefined : 'ltr'}>{localizedDigits(fullName || userId, language)}</bdi>
          </span>
          <span className="block text-caption text-text-muted">{role}</span>
        </span>
        {isBusy ? (
          <BusySpinner size={18} />
        ) : isManager ? (
          <Icon className="text-success" name="check_circle" size={20} />
        ) : (
          <Icon className="text-icon-muted" name="chevron_right" size={20} />
        )}
      </span>
    </AppCard>
  );
}
