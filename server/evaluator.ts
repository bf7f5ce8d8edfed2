// The thread in which the assistant is evaluated for the office (assistant/console/evaluation.ts).
import { parentPort } from 'node:worker_threads';
import { type Decided, evaluationOf } from './assistant/console/evaluation.ts';
import { features } from './feature-list.ts';

parentPort!.on('message', (decided: Decided) => parentPort!.postMessage(evaluationOf(decided, features)));
