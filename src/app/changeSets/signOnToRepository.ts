/**
 * Asks people to sign on to the repository that keeps a model's change sets from them. Who cancels isn't asked again for that
 * repository as long as the app runs: its models offer it on their tiles.
 */
import { Message } from "../../framework/bridge/Message.ts";
import { MobileVyl } from "../../framework/bridge/MobileVyl.ts";
import { SECURESTORE_KEY_ChangeSetsCredentials } from "../../gen/keys.ts";
import { ORVENDEL_MESSAGE_SaveKtpRepositoryCredentials } from "../../gen/messages.ts";
import type { ErrorRecord, ModelRecord } from "../../MobileUtils/records.ts";
import { Alert } from "../../OstrelUi/dialogs/alerts.ts";
import { sprintf } from "../../OstrelUi/text/sprintf.ts";
import type { OstrelUiProjectPicker } from "../../OstrelUi/widgets/browser/OstrelUiProjectPicker.ts";
import { _SetupSkippedSignOn, KtpLoginDialog, type KtpLoginOptions } from "../KtpLoginDialog.ts";
import { OrvendelUi } from "../OrvendelUi.ts";
import { GetFilenamePart, GetRepositoryKey } from "../texts.ts";

/** What the host has found out about a model's change sets. */
export interface ChangeSetsAnswer {
  iteration: number;
  modelInfo: ModelRecord;
  /** How many wait. */
  changeSets?: number;
  /** None: the model takes no change sets. */
  properties?: { ChangeSetsFullyQualifiedServerName?: string; ChangeSetsRepository?: string } | null;
  isError?: boolean;
  loginFailed?: boolean;
  /** Those that the repository has refused. */
  credentials?: { username?: string } | null;
  error?: ErrorRecord | null;
}

interface Owner {
  /** Gone with the page: then nobody is asked any more. */
  m_picker: OstrelUiProjectPicker | null;
}

/** `goOn` gets the models that are to be checked again, also each time that somebody signs on from a tile later. */
export function signOnToRepository(
  owner: Owner,
  answer: ChangeSetsAnswer,
  goOn: (models: ModelRecord[]) => void,
): void {
  const { modelInfo, properties, credentials } = answer;
  const { SkippedKtpRepositories: skipped, l10n } = OrvendelUi;
  const server = properties?.ChangeSetsFullyQualifiedServerName ?? "";
  const repository = properties?.ChangeSetsRepository ?? "";
  const key = GetRepositoryKey(server, repository);
  const fileName = GetFilenamePart(modelInfo.srcPath ?? "");

  const skip = () => {
    skipped[key] ??= [];
    if (!skipped[key].some(({ srcPath }) => srcPath === modelInfo.srcPath)) skipped[key].push(modelInfo);
    _SetupSkippedSignOn(
      owner,
      { modelInfo: { srcPath: modelInfo.srcPath ?? "" }, error: answer.error ?? noAccess() },
      options,
    );
    goOn([]);
  };
  const options: KtpLoginOptions = {
    promptText: sprintf(l10n.FORMAT_ChangeSetsCredentials, fileName, repository, server),
    username: credentials?.username,
    resultCallback(isOk, username, password) {
      if (!isOk) {
        skip();
        return;
      }
      const account = { server, repository, username, password };
      MobileVyl.Messages.Send(
        new Message(ORVENDEL_MESSAGE_SaveKtpRepositoryCredentials, {
          key: SECURESTORE_KEY_ChangeSetsCredentials,
          ...account,
        }),
      );
      const models = skipped[key] ?? [modelInfo];
      delete skipped[key];
      goOn(models);
    },
  };
  const ask = () => {
    if (owner.m_picker) new KtpLoginDialog(options);
  };
  if (skipped[key]) skip();
  else if (credentials?.username)
    Alert(l10n.LABEL_BadCredentialsMessage, ask, l10n.LABEL_BadCredentialsTitle);
  else ask();
}

/** Without an error the tile would have no button. */
function noAccess(): ErrorRecord {
  const { LABEL_BadCredentialsMessage: Message, LABEL_BadCredentialsTitle: MessageTitle } = OrvendelUi.l10n;
  return { Message, MessageTitle };
}
