// Where the price comes from, and what the type says to that source. While the sources are not known, all of it stays as it
// is: a corrected name must not cost a price.
import { useAtomValue, useSetAtom } from 'jotai';
import { useState } from 'react';
import type { TextTriple } from '#core/model/language.ts';
import {
  hasSource,
  type OfficeAssetType,
  type PriceSource,
  usualMinutes,
} from '#core/model/records/office-asset-type.ts';
import { words } from '#core/model/words.ts';
import { appStore } from '#core/state/app-store.ts';
import { useTexts } from '#core/state/language.ts';
import { AppButton } from '#core/ui/buttons/app-button.tsx';
import { AppCard } from '#core/ui/cards/app-card.tsx';
import { LoadingSkeleton } from '#core/ui/messages/loading-skeleton.tsx';
import type { OwnFieldProps } from '../../../common/index.ts';
import { priceSourcesProvider } from '../../store/types.ts';
import { ConfigField, configText } from './config-field.tsx';
import { SourceOption } from './source-option.tsx';

/**
 * A blank provider counts as 'manual'. The result is undefined both while the sources are unknown
 * and when none of them bears the name.
 */
const sourceOf = (sources: readonly PriceSource[] | undefined, { fetcherProvider }: OfficeAssetType) =>
  sources?.find(({ name }) => name === (fetcherProvider.trim() || 'manual'));

/**
 * Keeps no edits of its own: choices and settings go up through change and come back in the
 * record. Only the record as it was at first render is remembered.
 */
export function SourceFields({ record, change }: OwnFieldProps<OfficeAssetType>) {
  const t = useTexts();
  const { value: sources, error } = useAtomValue(priceSourcesProvider);
  const renew = useSetAtom(priceSourcesProvider);
  /** Whoever looks at another source and comes back finds everything as it was. */
  const [opened] = useState(record);
  // Decided by the value before the error, so sources already at hand stay usable even if an error
  // stands beside them. Neither the notice nor the skeleton calls change, which leaves the record
  // as it is.
  if (!sources) {
    return error ? (
      <div className="flex flex-wrap items-center justify-between gap-8">
        <p className="text-caption text-text-muted">
          {t(
            `منبع‌ها دریافت نشد. منبع این نوع (${record.fetcherProvider}) همان که هست می‌ماند.`,
            `The sources could not be loaded. This type keeps its source (${record.fetcherProvider}).`,
            `تعذّر تحميل المصادر. يحتفظ هذا النوع بمصدره (${record.fetcherProvider}).`,
          )}
        </p>
        <AppButton label={t(...words.retry)} onPress={() => void renew('now')} size="sm" variant="ghost" />
      </div>
    ) : (
      <LoadingSkeleton blocks={1} padding="none" />
    );
  }
  const chosen = sourceOf(sources, record);
  // Pressing the chosen source again must do nothing; otherwise settings typed since opening would
  // be replaced by the opened ones or by an empty set.
  const choose = ({ name }: PriceSource) => {
    if (name === chosen?.name) return;
    // Settings belong to one source, so another one starts empty. Opened on A with {k: 1}, then B,
    // then A again: B begins with {} and A gets {k: 1} back, as it was at opening.
    const fetcherConfig = name === opened.fetcherProvider ? opened.fetcherConfig : {};
    // An interval of 0 counts as unset and becomes usualMinutes; any other interval survives the
    // change of source.
    change({ fetcherProvider: name, fetcherConfig, fetchIntervalMinutes: record.fetchIntervalMinutes || usualMinutes });
  };
  // The key of a settings field joins source and field name. Two sources may share a field key,
  // and the joined key makes React build a fresh input instead of reusing the other source's one.
  return (
    <div className="flex flex-col gap-10">
      {sources.map((source) => (
        <SourceOption isChosen={source === chosen} key={source.name} onPress={() => choose(source)} source={source} />
      ))}
      {chosen && chosen.configFields.length > 0 && (
        <AppCard padding="flex flex-col gap-12 p-14" raised={false} variant="soft">
          <h4 className="text-body font-bold">{t('تنظیمات منبع', 'Provider settings', 'إعدادات المصدر')}</h4>
          {chosen.configFields.map((field) => (
            <ConfigField
              config={record.fetcherConfig}
              field={field}
              key={`${chosen.name} ${field.key}`}
              onChanged={(value) => change({ fetcherConfig: { ...record.fetcherConfig, [field.key]: value } })}
            />
          ))}
        </AppCard>
      )}
    </div>
  );
}

/** Without the name under which it stands there, its source could say nothing. */
export function sourceMissing(type: OfficeAssetType): TextTriple | undefined {
  // Reads the store directly because this is a plain function, not a component. If the type has no
  // source, or the sources are not loaded, nothing is found and so nothing is reported missing.
  const source = hasSource(type) ? sourceOf(appStore().get(priceSourcesProvider).value, type) : undefined;
  // Finds the first field at fault. The text 'NaN' is refused even in an optional field, while
  // blanks are refused only where a value is required. A switch that is off reads 'false', which
  // is not blank, so it passes.
  const field = source?.configFields.find((one) => {
    const text = configText(one, type.fetcherConfig);
    return text === 'NaN' || (one.required && text.trim() === '');
  });
  // The source brings a single label, already in the reader's language, so it fills all three
  // places of the triple.
  return field && [field.label, field.label, field.label];
}
