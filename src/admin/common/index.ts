// What the areas of the console share. An area says what its records are (StaffRecords); the rest is here.

export { revisionOf } from '#core/live/revisions.ts';
export type { Choices } from './choices.ts';
export { countersOf } from './counters.ts';
export { dayText } from './day-field.tsx';
export { FigureTile, TileGrid } from './figure-tile.tsx';
export type { Chosen, ListFilter } from './filters/list-filters.ts';
export { type PageFilters, useFilters } from './filters/use-filters.tsx';
export { type FormField, missingIn, type OwnFieldProps, RecordField } from './form-fields.tsx';
export { Labelled } from './labelled.tsx';
export { filterBy } from './list-query.ts';
export { NumberField } from './number-field.tsx';
export { type Part, PartsPage } from './parts-page.tsx';
export { PulseCard, PulseChip, type PulseChipProps } from './pulse-card.tsx';
export { openRecordForm, saySaved } from './record-form.tsx';
export { RecordList, useRecords } from './record-list.tsx';
export { RecordSection } from './record-section.tsx';
export { RecordsPage } from './records-page.tsx';
export { Note, type ReportAtom, ReportView, type ReportViewProps } from './report-view.tsx';
export { RowCard } from './row-card.tsx';
export { SettingsForm } from './settings-form.tsx';
export { StaffPage } from './staff-page.tsx';
export { afterChange, apiOf, deletionOf, type EditedRecords, type StaffRecords } from './staff-records.ts';
export { beingSure } from './sure.ts';
export { type StaffTable, type TableColumn, TablePage } from './table-page.tsx';
export { groupsFor, type Tool, type ToolGroup } from './tools.ts';
