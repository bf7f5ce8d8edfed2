// What the assistant can be asked for, with the means to try a change before it is trusted.
import { useAtomValue } from 'jotai';
import { Note, openRecordForm, ReportView } from '#admin/common/index.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { EmptyStateView } from '#core/ui/messages/state-panels.tsx';
import { SectionHeading } from '#core/ui/pages/headings.tsx';
import { intentsProvider } from '../../store/intents.ts';
import { mapProvider } from '../../store/prompt.ts';
import { useMayTeach } from '../use-may-teach.ts';
import { IntentCard } from './intent-card.tsx';
import { MatcherCard } from './matcher-card.tsx';
import { intents } from './records.tsx';
import { ScoreCard } from './score-card.tsx';

/**
 * Puts the score and the matcher above the list, so that a phrase can be tried before it is relied
 * on. Both are open to everyone who sees the tab; adding an intent takes the right to teach.
 */
export function IntentsTab() {
  const t = useTexts();
  const mayTeach = useMayTeach();
  // The tools come from the provider of the map, separate from the intents. Until it has a value
  // this is undefined, and the list does not wait for it: the cards appear first and gain their
  // tool labels later.
  const tools = useAtomValue(mapProvider).value?.tools;
  // Each intent finds its tool by name: one with tool 'x' gets the entry whose name is exactly
  // 'x', or undefined if there is none. An empty list is a valid report here and gets its own
  // view, with icon and texts taken from the intents definition that also serves the form.
  return (
    <div className="flex flex-col gap-16">
      <ScoreCard />
      <Note icon="warning_amber">
        {t(
          'یک نیت بدمحدوده خطرناک است: جواب غلطی درباره‌ی پول کاربر را با اطمینان کامل تحویل می‌دهد. پیش از اعتماد به یک عبارت تازه، آن را همین‌جا آزمایش کن.',
          'A badly scoped intent is dangerous: it hands back a confident wrong answer about the user’s own money. Test a new phrase here before you trust it.',
          'النيّة السيئة التحديد خطيرة: تعيد بثقة إجابة خاطئة عن أموال المستخدم. اختبر العبارة الجديدة هنا قبل الوثوق بها.',
        )}
      </Note>
      <MatcherCard />
      <section>
        <SectionHeading
          title={t('نیت‌های مسیریاب', 'Router intents', 'نيّات الموجّه')}
          trailing={
            mayTeach && (
              <AppButton
                icon="add"
                label={t(...intents.form.new)}
                onPress={() => void openRecordForm(intents)}
                size="sm"
                variant="light"
              />
            )
          }
        />
        <ReportView report={intentsProvider} title={t('نیت‌ها', 'Intents', 'النيّات')}>
          {(list) =>
            list.length === 0 ? (
              <EmptyStateView
                icon={intents.empty.icon}
                message={t(...intents.empty.message)}
                title={t(...intents.empty.title)}
              />
            ) : (
              <div className="flex flex-col gap-10">
                {list.map((intent) => (
                  <IntentCard intent={intent} key={intent.id} tool={tools?.find(({ name }) => name === intent.tool)} />
                ))}
              </div>
            )
          }
        </ReportView>
      </section>
    </div>
  );
}
