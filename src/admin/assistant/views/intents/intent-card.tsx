/*
 * Draws one intent of the assistant as a collapsible card: its tool, its sample phrasings, the
 * words it has learnt and its lexical rule, the last two just when there is something to show. The
 * card itself changes nothing; the controls at its foot switch, edit or delete the intent, and are
 * left out for those who may not teach. The intent comes in from the parent and no copy of it is
 * kept, so a change shows once the parent passes a new one.
 */
import { useState } from 'react';
import { deletionOf, openRecordForm } from '#admin/common/index.ts';
import type { AssistantIntent } from '#core/model/records/assistant-intent.ts';
import { words } from '#core/model/words.ts';
import { tr, useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { CollapsibleSection } from '#core/ui/cards/collapsible-section.tsx';
import { StatusChip } from '#core/ui/cards/status-chip.tsx';
import { SwitchRow } from '#core/ui/fields/switch-row.tsx';
import { ShowMoreList } from '#core/ui/lists/show-more.tsx';
import { showErrorToast } from '#core/ui/messages/toast.tsx';
import { deleteWithUndo } from '#core/ui/messages/undo.tsx';
import { PartHeading } from '#core/ui/pages/headings.tsx';
import { enableIntent } from '../../store/intents.ts';
import type { ToolOfAssistant } from '../../store/prompt.ts';
import { useMayTeach } from '../use-may-teach.ts';
import { hasRules, intents } from './records.tsx';

/**
 * `tool` is undefined when no known tool bears the name in intent.tool, or while the tools are
 * still loading. The card then has no subtitle but still prints the raw name inside.
 */
interface IntentCardProps {
  intent: AssistantIntent;
  tool: ToolOfAssistant | undefined;
}

export function IntentCard({ intent, tool }: IntentCardProps) {
  const t = useTexts();
  const { phrases, learnt, enabled, require, forbid, needsName, needsAmount } = intent;
  // Being disabled takes precedence over the tool's label in the subtitle. The phrases go through
  // a Set because each one is its own React key, and a repeated phrase would give two siblings the
  // same key. Each group in `require` becomes one chip, so ['a', 'b'] reads 'a / b', whereas every
  // forbidden word has a chip of its own.
  return (
    <CollapsibleSection
      icon="alt_route"
      subtitle={enabled ? tool?.label : t('غیرفعال', 'Disabled', 'معطّلة')}
      title={intent.key}
    >
      <div className="flex flex-col gap-12">
        <p className="text-caption text-text-muted">
          {t('ابزار: ', 'Tool: ', 'الأداة: ')}
          <bdi dir="ltr">{intent.tool}</bdi>
        </p>
        <section>
          <PartHeading>{t('نمونه‌عبارت‌ها', 'Sample phrasings', 'أمثلة العبارات')}</PartHeading>
          <ShowMoreList collapsedCount={6}>
            {[...new Set(phrases)].map((phrase) => (
              <p className="pt-4 text-body wrap-anywhere" dir="auto" key={phrase}>
                «{phrase}»
              </p>
            ))}
          </ShowMoreList>
        </section>
        {learnt.length > 0 && (
          <section className="flex flex-col gap-8">
            <PartHeading>{t('واژه‌های یادگرفته', 'Learnt words', 'كلمات مُتعلَّمة')}</PartHeading>
            <div className="flex flex-wrap gap-6">
              {learnt.map((word) => (
                <StatusChip icon="auto_awesome" key={word} label={word} variant="success" />
              ))}
            </div>
          </section>
        )}
        {hasRules(intent) && (
          <section className="flex flex-col gap-8">
            <PartHeading>{t('قانون واژگانی', 'Lexical rule', 'القاعدة المعجمية')}</PartHeading>
            <div className="flex flex-wrap gap-6">
              {require.map((group) => (
                <StatusChip icon="add" key={group.join()} label={group.join(' / ')} variant="info" />
              ))}
              {forbid.map((word) => (
                <StatusChip icon="block" key={word} label={word} variant="danger" />
              ))}
              {needsName && <StatusChip label={t('نیازمند نام', 'Needs name', 'يحتاج اسمًا')} />}
              {needsAmount && <StatusChip label={t('نیازمند مبلغ', 'Needs amount', 'يحتاج مبلغًا')} />}
            </div>
          </section>
        )}
        <Controls intent={intent} />
      </div>
    </CollapsibleSection>
  );
}

function Controls({ intent }: { intent: AssistantIntent }) {
  const t = useTexts();
  const mayTeach = useMayTeach();
  const [isBusy, setBusy] = useState(false);
  const { id, enabled } = intent;
  // The switch shows `enabled` from the intent and not a local guess, so after a failure it still
  // stands where it stood. enableIntent reports failure as a value, and the busy state is lifted
  // after either outcome.
  const change = async (next: boolean) => {
    setBusy(true);
    const answer = await enableIntent(id, next);
    if (!answer.ok) showErrorToast(answer.error);
    setBusy(false);
  };
  // Comes after the hooks, whose number must not depend on the permission.
  if (!mayTeach) return null;
  // Passing the intent to openRecordForm makes it an edit; the tab calls the same form without one
  // to add a new intent.
  return (
    <div className="flex flex-wrap items-center gap-8">
      <div className="min-w-0 grow">
        <SwitchRow
          busy={isBusy}
          onChanged={(next) => void change(next)}
          title={t('فعال', 'Enabled', 'مفعّلة')}
          value={enabled}
        />
      </div>
      <AppButton
        icon="edit"
        label={t(...words.edit)}
        onPress={() => void openRecordForm(intents, intent)}
        size="sm"
        variant="outline"
      />
      <AppButton
        icon="delete_outline"
        iconOnly
        label={t(...words.delete)}
        onPress={() =>
          deleteWithUndo({ ids: [id], message: tr(...intents.deleting.done), commit: deletionOf(intents, id) })
        }
        size="sm"
        variant="ghost"
      />
    </div>
  );
}
