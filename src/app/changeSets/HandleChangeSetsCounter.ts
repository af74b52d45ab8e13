/** For hosts and scripts that check models for change sets in a way of their own. */
import type { ModelRecord } from "../../MobileUtils/records.ts";
import type { OstrelUiProjectPicker } from "../../OstrelUi/widgets/browser/OstrelUiProjectPicker.ts";
import { type ChangeSetsAnswer, signOnToRepository } from "./signOnToRepository.ts";

interface Receiver {
  m_picker: OstrelUiProjectPicker | null;
  modelsWithChangeSets: number;
  queueModelsToCheck: ModelRecord[];
  _RequestChangesetHasProperties(): void;
}

/** Shows the host's answer on the model's tile, and goes on with the next model of the queue. */
export function HandleChangeSetsCounter(answer: ChangeSetsAnswer, receiver: Receiver): void {
  const { modelInfo, changeSets, isError, loginFailed, properties, error } = answer;
  const path = modelInfo.srcPath ?? "";
  const count = Number(changeSets) || 0;
  receiver.m_picker?.SetChangeSetsCount(path, count);
  if (count > 0) receiver.modelsWithChangeSets += 1;
  if (isError && loginFailed && properties) {
    signOnToRepository(receiver, answer, (models) => {
      receiver.queueModelsToCheck.unshift(...models);
      receiver._RequestChangesetHasProperties();
    });
    return;
  }
  if (isError && !loginFailed) receiver.m_picker?.SetChangeSetsError(path, error);
  receiver._RequestChangesetHasProperties();
}
